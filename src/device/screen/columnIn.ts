import type { Size } from './column.types';

const PHONE = { width: 430, height: 932 };
const NARROWEST = 360;
const TABLET_WIDTH = 834;

/** The size of the app's column, shaped like a phone. null if the app fills the window. */
export function columnIn(window: Size, isTablet: boolean): Size | null {
  if (isTablet || window.width <= TABLET_WIDTH) return null;
  const height = Math.min(window.height, PHONE.height);
  return { width: Math.max(NARROWEST, Math.round((height * PHONE.width) / PHONE.height)), height };
}

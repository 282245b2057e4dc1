import { useSyncExternalStore } from 'react';

import { column } from '@/device/screen/column';
import { facts } from '@/device/system/facts';
import { android, ios } from './platform';

export { android, ios };

/** The designs are drawn for a screen of this width. */
const DESIGN_WIDTH = 430;

/** The app's room as it is now: in a wide window that is its column, not the window. */
export const getDimensions = column.size;

/** The same, and redraws when the phone is turned. */
export const useDimensions = () => useSyncExternalStore(column.subscribe, column.size);

/** A point of the window (`pageX`, `absoluteX`, `measureInWindow`) as a point of the app. */
export function inColumn({ x, y }: { x: number; y: number }) {
  const corner = column.corner();
  return { x: x - corner.x, y: y - corner.y };
}

export const isPhone = !facts.isTablet;
export const isiPhoneX = facts.hasNotch;

/** Systems that are too old to animate the vote heart. */
export function isOldSystem(os: string, name: string, version: string): boolean {
  const [major = 0, minor = 0] = version.split('.').map(Number);
  if (os === 'web') return false;
  const [lastMajor, lastMinor] = os === 'ios' ? [9, 3] : [5, 1];
  const isKnown = os !== 'ios' || name === 'iOS' || name === 'iPadOS';
  return !isKnown || major < lastMajor || (major === lastMajor && minor <= lastMinor);
}
export const isOld = isOldSystem(facts.os, facts.systemName, facts.systemVersion);

// Measured once: no later turn of the device and no resized window changes a size. A phone other
// than an iPhone gives its window without the system's bars; a browser has no screen of its own.
export const { width, height } = getDimensions(android ? 'screen' : 'window');

/** @public For screens that must fit a low display. */
export const normalHeight = height >= (isPhone ? 490 : 610);

/** A design size on a screen of some width: never larger than drawn, never below half. */
export const fitted = (size: number, screenWidth: number): number =>
  Math.floor(Math.max(0.5, Math.min(1, screenWidth / DESIGN_WIDTH)) * size);

/** A design size on this screen. */
export const rel = (size: number): number => fitted(size, width);

/** Kept free at the bottom for the navigation bar. */
export const navigationHeight = isPhone ? 86 : 126;
export const navigationMargin = rel(61);

/**
 * For a picture of a to b: the height that goes with the width w, else the width that goes with h.
 * @public For any feature; a picture of the kit keeps its proportions by itself.
 */
export const imageRatio = (a: number, b: number, w?: number | false, h: number = 0): number =>
  w ? (w / a) * b : (h / b) * a;

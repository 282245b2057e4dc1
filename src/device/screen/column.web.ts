import { createListeners } from '../createListeners';
import { facts } from '../system/facts';
import type { Column, Size } from './column.types';
import { columnIn } from './columnIn';

const page = document.documentElement;
const listeners = createListeners<void>();
const windowSize = (): Size => ({ width: page.clientWidth, height: page.clientHeight });

// Decided once, like all sizes of the app. The page's style sheet does the rest.
const upright = columnIn(windowSize(), facts.isTablet);
let isLying = false;
let size = windowSize();

function layOut(): void {
  const { width, height } = windowSize();
  const standing = isLying ? null : upright;
  page.classList.toggle('column', !!standing);
  const now = standing
    ? { width: Math.min(standing.width, width), height: Math.min(standing.height, height) }
    : { width, height };
  page.style.setProperty('--column-width', `${now.width}px`);
  page.style.setProperty('--column-height', `${now.height}px`);
  if (now.width === size.width && now.height === size.height) return;
  size = now;
  listeners.tell();
}

layOut();
window.addEventListener('resize', layOut);

/** A screen in landscape takes the whole window. */
export function setLying(lies: boolean): void {
  isLying = lies;
  layOut();
}

export const column: Column = {
  size: () => size,
  corner: () => ({
    x: (page.clientWidth - size.width) / 2,
    y: (page.clientHeight - size.height) / 2,
  }),
  subscribe: listeners.add,
};

import { createListeners } from '../createListeners';
import { facts } from '../system/facts';
import type { Column, Size } from './column.types';
import { columnIn, madeFor } from './columnIn';

const page = document.documentElement;
const listeners = createListeners<void>();
const windowSize = (): Size => ({ width: page.clientWidth, height: page.clientHeight });

// The size for which the views are laid out. It is decided once, because views read their sizes
// only when their code loads.
const made = madeFor(windowSize(), window.screen, facts);
let isSideways = false;
let size = windowSize();

function layOut(): void {
  const whole = windowSize();
  const now = isSideways ? whole : columnIn(whole, made, facts.isTablet);
  page.classList.toggle('column', now.width < whole.width || now.height !== whole.height);
  page.style.setProperty('--column-width', `${now.width}px`);
  page.style.setProperty('--column-height', `${now.height}px`);
  if (now.width === size.width && now.height === size.height) return;
  size = now;
  listeners.tell();
}

layOut();
window.addEventListener('resize', layOut);

/**
 * Turns the app to landscape or back. In landscape it takes the whole window, also on a computer.
 */
export function setSideways(is: boolean): void {
  isSideways = is;
  layOut();
}

/**
 * The size of the app. While a phone is held sideways, this is still the size of the upright app.
 */
export function uprightSize(): Size {
  const { width, height } = windowSize();
  return made.fills && !facts.isTablet && width > height ? made : size;
}

export const column: Column = {
  size: () => size,
  corner: () => document.getElementById('root')!.getBoundingClientRect(),
  subscribe: listeners.add,
};

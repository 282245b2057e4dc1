import { facts } from '../system/facts';
import { barsIn } from './barsIn';
import { column, uprightSize } from './column.web';
import type { Insets, AppArea } from './appArea.types';
import { turned } from './turned';

const page = document.documentElement;
const bars = barsIn(window.location.search);

const SIDES = [
  { side: 'top', opposite: 'bottom', size: 'height' },
  { side: 'bottom', opposite: 'top', size: 'height' },
  { side: 'left', opposite: 'right', size: 'width' },
  { side: 'right', opposite: 'left', size: 'width' },
] as const;

/**
 * The insets of the phone itself, if the browser shows the page from edge to edge. The variables
 * that are read here come from `index.html`.
 */
function told(): Insets {
  const styles = getComputedStyle(page);
  const inset = (side: string) => parseFloat(styles.getPropertyValue(`--inset-${side}`)) || 0;
  return { top: inset('top'), right: inset('right'), bottom: inset('bottom'), left: inset('left') };
}

function read(): Insets {
  if (!bars) return told();
  const { width, height } = column.size();
  const upright = { ...bars, left: 0, right: 0 };
  return width > height && !facts.isTablet ? turned(upright) : upright;
}

let insets = read();

/**
 * Draws a phone's system bars, which cover the app and take its touches. Each bar is an element of
 * its own: under a single one with a hole in the middle, nothing would scroll.
 */
function drawBars(): () => void {
  const frame = document.createElement('div');
  frame.ariaHidden = 'true';
  frame.style.cssText =
    'position: fixed; inset: 0; margin: auto; z-index: 2147483647; pointer-events: none;' +
    'width: var(--column-width); height: var(--column-height)';
  const strips = SIDES.map(({ side, size, opposite }) => {
    const strip = document.createElement('div');
    strip.style.cssText = `position: absolute; inset: 0; ${opposite}: auto; pointer-events: auto; background: #a0f6`;
    frame.append(strip);
    return () => (strip.style[size] = `${insets[side]}px`);
  });
  page.append(frame);
  return () => strips.forEach((fit) => fit());
}

const fitBars = bars && drawBars();
fitBars?.();

// This is the first listener, so all others find the new insets when the page changes its size.
column.subscribe(() => {
  insets = read();
  fitBars?.();
});

export const appArea: AppArea = {
  upright: () => ({ ...uprightSize(), insets }),
  insets: () => insets,
  subscribe: column.subscribe,
};

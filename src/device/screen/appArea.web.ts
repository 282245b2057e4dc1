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

/** The phone's real insets, if the browser shows the page from edge to edge. `index.html` has the variables. */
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
 * Draws the bars that the address asks for. Like real ones they cover the app and take its touches.
 * Each has a view of its own: under a single one with a hole, nothing would scroll.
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

// This listener comes first, so the others already read the new insets.
column.subscribe(() => {
  insets = read();
  fitBars?.();
});

export const appArea: AppArea = {
  upright: () => ({ ...uprightSize(), insets }),
  insets: () => insets,
  subscribe: column.subscribe,
};

import { facts } from '../system/facts';
import { barsIn } from './barsIn';
import { column } from './column';
import type { Insets, Room } from './room.types';
import { turned } from './turned';

const page = document.documentElement;
const bars = barsIn(window.location.search);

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

/** Draws the bars that the address asks for. Like real ones they cover the app and take its touches. */
function drawBars(): () => void {
  const strips = document.createElement('div');
  strips.ariaHidden = 'true';
  strips.style.cssText =
    'position: fixed; inset: 0; margin: auto; z-index: 2147483647; background: #a0f6;' +
    'width: var(--column-width); height: var(--column-height)';
  page.append(strips);
  return () => {
    const { top, right, bottom, left } = insets;
    const [x, y] = [`calc(100% - ${right}px)`, `calc(100% - ${bottom}px)`];
    const outside = '0 0, 100% 0, 100% 100%, 0 100%, 0 0';
    const inside = `${left}px ${top}px, ${x} ${top}px, ${x} ${y}, ${left}px ${y}, ${left}px ${top}px`;
    strips.style.clipPath = `polygon(evenodd, ${outside}, ${inside})`;
  };
}

const fitBars = bars && drawBars();
fitBars?.();

// This listener comes first, so the others already read the new insets.
column.subscribe(() => {
  insets = read();
  fitBars?.();
});

export const room: Room = {
  standing: () => ({ ...column.size(), insets }),
  insets: () => insets,
  subscribe: column.subscribe,
};

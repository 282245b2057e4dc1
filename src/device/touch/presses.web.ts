import { isTooSoon } from './arrivals';
import type { Presses } from './presses.types';

/** When the finger was put down. A click that an aid makes by itself may come without that. */
let start: number | undefined;
let isRefused = false;

document.addEventListener('pointerdown', () => (start = performance.now()), true);

// In a browser a press is a click, on what is there when the finger leaves.
document.addEventListener(
  'click',
  (event) => {
    const { target, clientX: x, clientY: y, detail } = event;
    // The clicks of keys and screen readers have no count.
    isRefused = detail > 0 && isTooSoon(target, { x, y }, start);
    start = undefined;
    if (!isRefused) return;
    event.preventDefault();
    event.stopImmediatePropagation();
  },
  true,
);

export const presses: Presses & { isRefused: () => boolean } = {
  mustTake: () => false,
  /** Test handle: whether the last click came too soon. */
  isRefused: () => isRefused,
};

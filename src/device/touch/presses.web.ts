import { isTooSoon, noteScroll, noteTouch } from './arrivals';
import type { Presses } from './presses.types';

let isRefused = false;

document.addEventListener('pointerdown', noteTouch, true);
document.addEventListener('wheel', noteScroll, { capture: true, passive: true });

let pressed: EventTarget | null = null;

// A double click selects the text that it hits. That may be a whole page that the first click has
// opened.
document.addEventListener(
  'mousedown',
  (event) => {
    if (event.detail > 1 && event.target !== pressed) event.preventDefault();
    pressed = event.target;
  },
  true,
);

// In a browser a press is a click, on what is there when the finger leaves.
document.addEventListener(
  'click',
  (event) => {
    const { target, clientX: x, clientY: y, detail } = event;
    // `detail` counts the clicks. It is 0 for those of keys and screen readers.
    isRefused = detail > 0 && isTooSoon(target, { x, y });
    if (!isRefused) return;
    event.preventDefault();
    event.stopImmediatePropagation();
  },
  true,
);

export const presses: Presses & { isRefused: () => boolean } = {
  hearTouch() {},
  notTooSoon: (onPress) => onPress,
  /** Test handle: whether the last click came too soon. */
  isRefused: () => isRefused,
};

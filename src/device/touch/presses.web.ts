import { isTooSoon, noteScroll, noteTouch } from './arrivals';
import type { Presses } from './presses.types';

let isRefused = false;

document.addEventListener('pointerdown', noteTouch, true);
document.addEventListener('wheel', noteScroll, { capture: true, passive: true });

let pressed: EventTarget | null = null;

// The second click of a double click selects text. If the first one has opened a page, that would
// be text of the new page, so prevent it.
document.addEventListener(
  'mousedown',
  (event) => {
    if (event.detail > 1 && event.target !== pressed) event.preventDefault();
    pressed = event.target;
  },
  true,
);

// When the finger leaves the screen, a browser sends the click to what is under it. If that has
// only just appeared, the click was meant for what stood there before, so drop it.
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

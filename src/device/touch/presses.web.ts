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

/**
 * The key that presses a control of this role. A browser lets Enter press only links with an
 * address, which ours don't have. React Native's controls leave out the space bar, except on a
 * button.
 */
const KEYS: Record<string, string | undefined> = {
  link: 'Enter',
  checkbox: ' ',
  radio: ' ',
  tab: ' ',
};

/** The control on which such a key was pressed down. */
let held: HTMLElement | null = null;

const isFor = (target: EventTarget | null, key: string): target is HTMLElement =>
  target instanceof HTMLElement &&
  KEYS[target.getAttribute('role') ?? ''] === key &&
  !target.matches('a[href], input');

document.addEventListener(
  'keydown',
  (event) => {
    const { target, key, repeat } = event;
    if (event.ctrlKey || event.metaKey || event.altKey || !isFor(target, key)) return;
    // The space bar would scroll the page.
    event.preventDefault();
    if (!repeat) held = target;
  },
  true,
);

// Press when the key is released, as React Native's controls do. So a key that is held down presses
// once, and nothing on the page that the press has opened.
document.addEventListener(
  'keyup',
  ({ target, key }) => {
    const control = held;
    held = null;
    if (target === control && isFor(target, key)) target.click();
  },
  true,
);

export const presses: Presses & { isRefused: () => boolean } = {
  hearTouch() {},
  notTooSoon: (onPress) => onPress,
  noted: (handler) => handler ?? undefined,
  /** Test handle: whether the last click came too soon. */
  isRefused: () => isRefused,
};

import { createListeners } from '../createListeners';
import type { Fingers } from './fingers.types';

/**
 * The click of a tap comes a moment after the finger has left, and hits what is there by then. So
 * the finger still counts as down for this long after it has left, and nothing new appears under it
 * before the click.
 */
const UNTIL_CLICK = 100;

const listeners = createListeners<void>();
let isDown = false;
let leaving: ReturnType<typeof setTimeout> | undefined;

function set(value: boolean) {
  clearTimeout(leaving);
  if (isDown === value) return;
  isDown = value;
  listeners.tell();
}

function lift() {
  clearTimeout(leaving);
  leaving = setTimeout(() => set(false), UNTIL_CLICK);
}

const liftLast = (event: Event) => {
  if (!(event as TouchEvent).touches.length) lift();
};

function follow({ target }: Event) {
  set(true);
  // The end of a touch is reported only to the element where it began, which may have left the page
  // by then.
  target?.addEventListener('touchend', liftLast);
  target?.addEventListener('touchcancel', liftLast);
}

document.addEventListener('touchstart', follow, { capture: true, passive: true });
// A mouse counts as a finger. After a drag there is no "mouseup".
document.addEventListener('mousedown', () => set(true), true);
for (const end of ['mouseup', 'dragend']) document.addEventListener(end, lift, true);

export const fingers: Fingers = {
  areDown: () => isDown,
  subscribe: listeners.add,
  watcher: {},
};

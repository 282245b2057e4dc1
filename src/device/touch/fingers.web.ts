import { createListeners } from '../createListeners';
import type { Fingers } from './fingers.types';

const listeners = createListeners<void>();
let isDown = false;

function set(value: boolean) {
  if (isDown === value) return;
  isDown = value;
  listeners.tell();
}

const lift = (event: Event) => set((event as TouchEvent).touches.length > 0);

function follow({ target }: Event) {
  set(true);
  // The end is told only to where the touch began, which may have left the page by then.
  target?.addEventListener('touchend', lift);
  target?.addEventListener('touchcancel', lift);
}

document.addEventListener('touchstart', follow, { capture: true, passive: true });
// A mouse counts as a finger. After a drag there is no "mouseup".
document.addEventListener('mousedown', () => set(true), true);
for (const end of ['mouseup', 'dragend']) document.addEventListener(end, () => set(false), true);

export const fingers: Fingers = {
  areDown: () => isDown,
  subscribe: listeners.add,
  watcher: {},
};

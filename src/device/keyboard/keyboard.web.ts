import { Keyboard } from 'react-native';

import { createListeners } from '../createListeners';

/**
 * Keyboards are higher than this. If less of the page is covered, it is by the browser's own bars.
 */
const LOWEST = 100;

const listeners = createListeners<number>();
let height = 0;

function change(now: number) {
  if (now === height) return;
  height = now;
  listeners.tell(now);
}

// Browsers don't report the keyboard, but the visible part of the page shrinks.
const sight = window.visualViewport;
sight?.addEventListener('resize', () => {
  const covered = Math.round(document.documentElement.clientHeight - sight.height * sight.scale);
  change(covered < LOWEST ? 0 : covered);
});

export const keyboard = {
  height: () => height,
  subscribe: listeners.add,
  /** A computer shows no keyboard on the screen, so the focus tells whether somebody is writing. */
  isInUse: () => !!document.activeElement?.matches('input, textarea'),
  dismiss() {
    Keyboard.dismiss();
    change(0);
  },
  /** Test handle: shows a keyboard of this height, or hides it with 0. */
  set: change,
};

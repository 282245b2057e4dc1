import type { GestureResponderEvent } from 'react-native';

import { createListeners } from '../createListeners';
import type { Fingers } from './fingers.types';

/**
 * The system may take a touch over, to scroll with it. It doesn't tell when such a touch ends, so
 * the finger counts as lifted after this time.
 */
const LONGEST_SCROLL = 1000;

/**
 * If the touched view has left the screen, the system doesn't report the end of the touch. So check
 * at this interval whether the view is still there.
 */
const LOOK_AFTER = 500;

const listeners = createListeners<void>();
let isDown = false;
let scroll: ReturnType<typeof setTimeout> | undefined;
let looking: ReturnType<typeof setInterval> | undefined;

function set(value: boolean) {
  clearTimeout(scroll);
  clearInterval(looking);
  if (isDown === value) return;
  isDown = value;
  listeners.tell();
}

function follow({ nativeEvent, target }: GestureResponderEvent) {
  set(nativeEvent.touches.length > 0);
  if (!isDown) return;
  const touched: { isConnected?: boolean } = target;
  looking = setInterval(() => touched.isConnected === false && set(false), LOOK_AFTER);
}

export const fingers: Fingers = {
  areDown: () => isDown,
  subscribe: listeners.add,
  watcher: {
    onTouchStart: follow,
    onTouchEnd: follow,
    onTouchCancel() {
      clearTimeout(scroll);
      scroll = setTimeout(() => set(false), LONGEST_SCROLL);
    },
  },
};

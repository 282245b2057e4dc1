import type { GestureResponderEvent } from 'react-native';

import { createListeners } from '../createListeners';
import type { Fingers } from './fingers.types';

/** The system may take a touch over, to scroll with it. Then it doesn't tell when the touch ends. */
const LONGEST_SCROLL = 1000;

/** Nor is the end told of a touch on something that has left the screen meanwhile. */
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

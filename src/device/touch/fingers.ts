import type { GestureResponderEvent } from 'react-native';

import { createListeners } from '../createListeners';
import type { Fingers } from './fingers.types';

/** The system may take a touch over, to scroll with it. Then it doesn't tell when the touch ends. */
const LONGEST_SCROLL = 1000;

const listeners = createListeners<void>();
let isDown = false;
let scroll: ReturnType<typeof setTimeout> | undefined;

function set(value: boolean) {
  clearTimeout(scroll);
  if (isDown === value) return;
  isDown = value;
  listeners.tell();
}

const follow = ({ nativeEvent }: GestureResponderEvent) => set(nativeEvent.touches.length > 0);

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

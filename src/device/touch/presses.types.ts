import type { GestureResponderEvent } from 'react-native';

/** Keeps presses from what has just appeared under the finger. */
export interface Presses {
  /** For the outermost view: whether it must take a touch that begins, so that it presses nothing. */
  mustTake: (touch: GestureResponderEvent) => boolean;
}

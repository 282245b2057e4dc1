import type { GestureResponderEvent } from 'react-native';

/**
 * `detail` counts the clicks, and is 0 for those of keys and most screen readers. Others send a
 * click during which the mouse button is still down, which no mouse does.
 */
export function isByHand({ nativeEvent }: GestureResponderEvent): boolean {
  const { detail = 0, buttons }: Partial<MouseEvent> = Object(nativeEvent);
  return detail > 0 && buttons !== 1;
}

import type { GestureResponderEvent } from 'react-native';

/**
 * `detail` counts the clicks, and is 0 for those of keys and most screen readers. Others send a
 * click during which the mouse button is still down, which no mouse does, or one without a kind of
 * pointer. Older browsers never tell the kind: there it is undefined.
 */
export function isByHand({ nativeEvent }: GestureResponderEvent): boolean {
  const { detail = 0, buttons, pointerType }: Partial<PointerEvent> = Object(nativeEvent);
  return detail > 0 && buttons !== 1 && pointerType !== '';
}

import type { GestureResponderEvent } from 'react-native';

/** In a browser, clicks on a field also reach its parents. */
export function isBesideField(touch: GestureResponderEvent): boolean {
  const target: unknown = touch.target;
  return !(target instanceof Element && target.matches('input, textarea'));
}

import type { GestureResponderEvent } from 'react-native';

/** A browser's field lets its clicks through to its parents. */
export function isBesideField(touch: GestureResponderEvent): boolean {
  const target: unknown = touch.target;
  return !(target instanceof Element && target.matches('input, textarea'));
}

import type { GestureResponderEvent } from 'react-native';

/**
 * Whether a touch on a view was beside the text field in it. In a browser, a click on the field
 * also reaches the view.
 */
export function isBesideField(touch: GestureResponderEvent): boolean {
  const target: unknown = touch.target;
  return !(target instanceof Element && target.matches('input, textarea'));
}

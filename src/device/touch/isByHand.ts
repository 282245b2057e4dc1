import type { GestureResponderEvent } from 'react-native';

/**
 * Whether a finger or a mouse has pressed. In a browser, it may also be a key or a screen reader,
 * which can't hold a control for long. A phone's screen reader can (`accessibilityActions`).
 */
export const isByHand = (_press: GestureResponderEvent): boolean => true;

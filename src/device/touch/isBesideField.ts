import type { GestureResponderEvent } from 'react-native';

/**
 * Whether a touch on a view was beside the text field in it. On a phone that is always so: the view
 * doesn't hear of touches on the field.
 */
export const isBesideField = (_touch: GestureResponderEvent): boolean => true;

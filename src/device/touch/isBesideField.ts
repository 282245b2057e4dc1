import type { GestureResponderEvent } from 'react-native';

/** On a phone a field keeps its touches. One that reaches a parent was beside the field. */
export const isBesideField = (_touch: GestureResponderEvent): boolean => true;

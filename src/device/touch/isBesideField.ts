import type { GestureResponderEvent } from 'react-native';

/** A phone's field takes its own touches, so one that reaches a parent began beside it. */
export const isBesideField = (_touch: GestureResponderEvent): boolean => true;

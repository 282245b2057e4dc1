import type { ViewStyle } from 'react-native';

/** Phones need none of it. */
export const notSelectable: ViewStyle = {};

import type { ViewStyle } from 'react-native';

/** Not needed on phones. */
export const notSelectable: ViewStyle = {};

import type { ViewStyle } from 'react-native';

/**
 * Hides what reaches beyond the edges of a view, such as a menu of the bar that hasn't slid in yet.
 */
export const cutOff: ViewStyle = { overflow: 'hidden' };

import type { ViewStyle } from 'react-native';

/** For what waits beyond the screen's edge, such as the bar's menus. */
export const cutOff: ViewStyle = { overflow: 'hidden' };

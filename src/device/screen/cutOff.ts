import type { ViewStyle } from 'react-native';

/** For a view whose children wait beyond the screen's edge, such as the bar's menus. */
export const cutOff: ViewStyle = { overflow: 'hidden' };

import type { ViewStyle } from 'react-native';

/** In a browser a long press would select text or open a menu, and a double tap would zoom in. */
export const notSelectable = {
  userSelect: 'none',
  // Safari knows only this name.
  WebkitUserSelect: 'none',
  WebkitTouchCallout: 'none',
  touchAction: 'manipulation',
} as ViewStyle;

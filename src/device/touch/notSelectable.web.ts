import type { ViewStyle } from 'react-native';

/** A long press in a browser would select text or open a menu, and a double tap zoom in. */
export const notSelectable = {
  userSelect: 'none',
  WebkitTouchCallout: 'none',
  touchAction: 'manipulation',
} as ViewStyle;

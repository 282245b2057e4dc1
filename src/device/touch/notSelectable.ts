import type { ViewStyle } from 'react-native';

/** Only browsers need styles against selecting text by a long press (`notSelectable.web.ts`). */
export const notSelectable: ViewStyle = {};

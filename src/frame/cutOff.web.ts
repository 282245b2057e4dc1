import type { ViewStyle } from 'react-native';

/** What is merely hidden can still be scrolled into view, by a focus for one. */
export const cutOff = { overflow: 'clip' } as unknown as ViewStyle;

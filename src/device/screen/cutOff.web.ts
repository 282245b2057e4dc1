import type { ViewStyle } from 'react-native';

/** What is merely hidden can still be scrolled into view, by a focus for one. */
// eslint-disable-next-line no-restricted-syntax -- the styles' types know the phones' values only
export const cutOff = { overflow: 'clip' } as unknown as ViewStyle;

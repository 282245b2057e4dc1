import type { ViewStyle } from 'react-native';

/**
 * With "hidden", a browser could still scroll them into view, for example when one gets the focus.
 */
// eslint-disable-next-line no-restricted-syntax -- the styles' types know the phones' values only
export const cutOff = { overflow: 'clip' } as unknown as ViewStyle;

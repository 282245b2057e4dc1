import type { ViewStyle } from 'react-native';

/**
 * With "hidden", a browser could still scroll to the children outside of the view, for example when
 * one of them gets the focus.
 */
// eslint-disable-next-line no-restricted-syntax -- the styles' types know the phones' values only
export const cutOff = { overflow: 'clip' } as unknown as ViewStyle;

import type { ViewStyle } from 'react-native';

/**
 * Cuts off what reaches out of a view. With "hidden" in place of "clip", a browser could still
 * scroll there, for example when a child outside of the view gets the focus.
 */
// eslint-disable-next-line no-restricted-syntax -- the styles' types know the phones' values only
export const cutOff = { overflow: 'clip' } as unknown as ViewStyle;

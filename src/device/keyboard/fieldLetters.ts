import type { StyleProp, TextStyle } from 'react-native';

/** The letters of a field may have any size on a phone, so this adds nothing to its style. */
export const largeLetters = (_style: StyleProp<TextStyle>): TextStyle | undefined => undefined;

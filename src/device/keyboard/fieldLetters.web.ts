import { StyleSheet, type StyleProp, type TextStyle } from 'react-native';

/** Safari enlarges the whole page when somebody touches a field with smaller letters. */
export const SMALLEST = 16;
/** The size of a field's letters if its style names none. */
const USUAL = 14;

/**
 * Returns what must change in the style of a field so that its letters are large enough. As many
 * lines as before fit into the field.
 */
export function largeLetters(style: StyleProp<TextStyle>): TextStyle | undefined {
  const { fontSize = USUAL, lineHeight, maxHeight } = StyleSheet.flatten(style) ?? {};
  if (fontSize >= SMALLEST) return undefined;
  const enlarged = (size: unknown) =>
    typeof size === 'number' ? Math.round((size * SMALLEST) / fontSize) : undefined;
  return { fontSize: SMALLEST, lineHeight: enlarged(lineHeight), maxHeight: enlarged(maxHeight) };
}

/*
 * Gives a button its padding and font by type, and sorts a caller's style into parts for the
 * label, the margins and the box.
 */
import { StyleSheet, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';

import { baseColors } from '../colorStyles';

export type ButtonType = 'regular' | 'long' | 'longslim' | 'slim';
export type ButtonStyle = StyleProp<ViewStyle & TextStyle>;

export const paddings = StyleSheet.create({
  regular: { paddingVertical: 12, paddingHorizontal: 18 },
  long: { paddingVertical: 12, paddingHorizontal: 40 },
  longslim: { paddingVertical: 8, paddingHorizontal: 40 },
  slim: { paddingVertical: 8, paddingHorizontal: 14 },
});

/** Splits the style of a button between the elements that it consists of. */
export function partButtonStyle(style: ButtonStyle) {
  const label: TextStyle = {};
  const margins: ViewStyle = {};
  const box: ViewStyle = {};
  // Flattening turns nested lists into one object in which later styles win. No style gives three
  // empty parts.
  for (const [property, value] of Object.entries(StyleSheet.flatten(style) ?? {})) {
    // Of `{ paddingTop: 4, marginTop: 8, borderWidth: 1 }`, the first goes to the label, the
    // second to the margins and the third to the box, which also takes unlisted text properties
    // such as `textAlign`.
    const isText = ['fontFamily', 'fontSize', 'lineHeight', 'color'].includes(property);
    const part =
      isText || property.startsWith('padding')
        ? label
        : property.startsWith('margin')
          ? margins
          : box;
    Object.assign(part, { [property]: value });
  }
  return { label, margins, box };
}

export const labelStyle = (type: ButtonType): TextStyle => ({
  fontFamily: 'Kanto-Bold',
  fontSize: type === 'slim' || type === 'longslim' ? 14 : 16,
  color: baseColors.black,
  textAlign: 'center',
});

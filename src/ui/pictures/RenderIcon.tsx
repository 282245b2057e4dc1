import { memo } from 'react';
import type { ColorValue, StyleProp, TextStyle } from 'react-native';

import { iconCodes, type IconName } from '@/assets/iconCodes';
import { android } from '@/core/deviceMetrics';
import { baseColors } from '../colorStyles';
import { Text } from '../text/Text';

interface Props {
  name: IconName | `nr${number}`;
  size?: number;
  color?: ColorValue;
  style?: StyleProp<TextStyle>;
}

/** These icons are narrower than high. */
const NARROW = /^(angle-|info$|nr)/;

/**
 * With `includeFontPadding: false`, the space above an icon is as high as the font asks for. By
 * default, Android leaves only as much as the font's tallest icon needs. That is less, so icons
 * would sit too high.
 */
const WITH_SPACE: TextStyle | false = android && { includeFontPadding: false };

/** An icon of the icon font. */
export const RenderIcon = memo(function RenderIcon({ name, size = 20, color, style }: Props) {
  const code = iconCodes[name as IconName];
  if (!code) return null;
  // Without these sizes, a phone shrinks the text to a smaller parent, and the icon is off-centre.
  const room = { minHeight: size, ...(!NARROW.test(name) && { minWidth: size }) };
  const glyph = { fontFamily: 'icomoon', fontSize: size, ...(color && { color }) };
  return (
    <Text aria-hidden style={[{ color: baseColors.black }, room, style, glyph, WITH_SPACE]}>
      {String.fromCodePoint(code)}
    </Text>
  );
});

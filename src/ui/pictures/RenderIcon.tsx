import { memo } from 'react';
import type { ColorValue, StyleProp, TextStyle } from 'react-native';

import { iconCodes, type IconName } from '@/assets/iconCodes';
import { baseColors } from '../colorStyles';
import { Text } from '../text/Text';

interface Props {
  name: IconName | `nr${number}`;
  size?: number;
  color?: ColorValue;
  style?: StyleProp<TextStyle>;
}

/** An icon of the icon font. If the font doesn't have the name, nothing is drawn. */
export const RenderIcon = memo(function RenderIcon({ name, size = 20, color, style }: Props) {
  const code = iconCodes[name as IconName];
  if (!code) return null;
  const glyph = { fontFamily: 'icomoon', fontSize: size, ...(color && { color }) };
  return (
    <Text aria-hidden style={[{ color: baseColors.black }, style, glyph]}>
      {String.fromCodePoint(code)}
    </Text>
  );
});

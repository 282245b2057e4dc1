import type { ReactNode } from 'react';
import type { StyleProp, TextStyle } from 'react-native';

import { juryColors } from '../../colorStyles';
import { Text } from '../../text/Text';
import { useJury, type GivenJury } from '../useJury';

interface Props {
  jury?: GivenJury;
  style?: StyleProp<TextStyle>;
  children?: ReactNode;
}

export function ThemeText({ jury, style, children }: Props) {
  const color = juryColors(useJury(jury)).main;
  return <Text style={[style, { color }]}>{children}</Text>;
}

/*
 * Shows text in the main colour of a viewer group.
 */
import type { ReactNode } from 'react';
import type { StyleProp, TextStyle } from 'react-native';

import { Text } from '../../text/Text';
import { useJuryColors, type GivenJury } from '../useJury';

interface Props {
  jury?: GivenJury;
  style?: StyleProp<TextStyle>;
  children?: ReactNode;
}

export function ThemeText({ jury, style, children }: Props) {
  const color = useJuryColors(jury).main;
  // The colour comes last, so one given in `style` has no effect.
  return <Text style={[style, { color }]}>{children}</Text>;
}

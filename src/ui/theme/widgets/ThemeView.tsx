/*
 * A container filled with the light or the main colour of a viewer group.
 */
import type { ReactNode } from 'react';
import { View, type StyleProp, type ViewStyle } from 'react-native';

import { useJuryColors, type GivenJury } from '../useJury';

interface Props {
  jury?: GivenJury;
  light?: boolean;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

export function ThemeView({ jury, light = true, style, children }: Props) {
  const colors = useJuryColors(jury);
  const surface = { backgroundColor: light ? colors.light : colors.main };
  // `style` comes last, so a background colour given there replaces the group's.
  return <View style={[surface, style]}>{children}</View>;
}

/*
 * A container that shows one colour of a viewer group, either as its fill or as a border around
 * white.
 */
import type { ReactNode } from 'react';
import { View, type StyleProp, type ViewStyle } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { juryColors } from '../../colorStyles';
import { useJuryNow, type GivenJury } from '../useJury';

interface Props {
  jury?: GivenJury;
  /** Which of the group's colours to use. */
  type?: 'main' | 'light' | 'text';
  paint?: 'background' | 'border';
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

export function ThemeWidgetBackground({
  jury,
  type = 'main',
  paint = 'background',
  style,
  children,
}: Props) {
  const color = juryColors(useJuryNow(jury))[type];
  // `style` is applied after this box, so a caller can replace single parts of it, as
  // `ThemeCloseButton` does with `borderColor`.
  const box =
    paint === 'background'
      ? { backgroundColor: color }
      : { backgroundColor: 'white', borderColor: color, borderWidth: rel(2) };
  return <View style={[box, style]}>{children}</View>;
}

import { View, type StyleProp, type ViewStyle } from 'react-native';

import { useTexts } from '@/core/texts/texts';
import { namedDrawing } from '@/ui/pictures/namedDrawing';

interface Props {
  /** How many places somebody has risen in a list. */
  diff: number;
  style: StyleProp<ViewStyle>;
}

/** A triangle whose `style` points up or down. */
export function PlaceMove({ diff, style }: Props) {
  const t = useTexts('prediction.global');
  const name = diff > 0 ? t('risen', 'Har stigit') : t('fallen', 'Har fallit');
  return diff !== 0 && <View {...namedDrawing(name)} style={style} />;
}

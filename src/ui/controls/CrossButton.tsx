import { Pressable, type StyleProp, type ViewStyle } from 'react-native';

import { useTexts } from '@/core/texts/texts';
import { RenderIcon } from '../pictures/RenderIcon';

interface Props {
  onPress?: () => void;
  /** Its place, and the disc that it lies on. */
  style: StyleProp<ViewStyle>;
  size?: number;
  color?: string;
  /** How far beside the disc a touch still counts. */
  reach?: number;
  /** What a screen reader calls it, in place of "Stäng". */
  label?: string;
}

/** The cross that closes a card or a screen. */
export function CrossButton({ onPress, style, size = 14, color, reach = 10, label }: Props) {
  const t = useTexts('messages.general');
  return (
    <Pressable
      role="button"
      aria-label={label ?? t('btn_close', 'Stäng')}
      hitSlop={reach}
      onPress={onPress}
      style={style}
    >
      <RenderIcon name="cross" size={size} color={color} />
    </Pressable>
  );
}

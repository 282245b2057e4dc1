import { type StyleProp, type ViewStyle } from 'react-native';

import { useTexts } from '@/core/texts/texts';
import { RenderIcon } from '../pictures/RenderIcon';
import { Pressable } from './Pressable';

interface Props {
  onPress?: () => void;
  /** Its position, and the disc behind the cross. */
  style: StyleProp<ViewStyle>;
  size?: number;
  color?: string;
  /** How far outside the disc a touch still counts. */
  reach?: number;
  /** For screen readers, instead of "Stäng". */
  label?: string;
}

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

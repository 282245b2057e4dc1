import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import { useTexts } from '@/core/texts/texts';
import { useWayBack } from '@/device/screen/wayBack';
import { colorStyles } from '../../colorStyles';
import { Pressable } from '../../controls/Pressable';
import { RenderIcon } from '../../pictures/RenderIcon';
import type { GivenJury } from '../useJury';
import { ThemeWidgetBackground } from './ThemeWidgetBackground';

interface Props {
  onClickClose?: () => void;
  style?: StyleProp<ViewStyle>;
  /** The viewer group whose colour the ring has. */
  ringJury?: GivenJury;
  /** The colour of the ring, for a page that isn't in the colours of a viewer group. */
  ringColor?: string;
}

/**
 * The round button that leads back. While it shows, the back button of the phone or the browser
 * does the same.
 */
export function ThemeCloseButton({ onClickClose, style, ringJury, ringColor }: Props) {
  const t = useTexts('general');
  useWayBack(!!onClickClose, () => onClickClose?.());
  return (
    <Pressable
      role="button"
      aria-label={t('go_back', 'Gå tillbaka')}
      hitSlop={{ top: 10, left: 10, right: 30, bottom: 30 }}
      onPress={onClickClose}
      style={({ pressed }) => [shared.close, style, pressed && styles.pressed]}
    >
      <ThemeWidgetBackground
        jury={ringJury}
        paint="border"
        style={[shared.backBg, styles.ring, !!ringColor && { borderColor: ringColor }]}
      >
        <RenderIcon name="angle-left" size={20} color="black" style={styles.icon} />
      </ThemeWidgetBackground>
    </Pressable>
  );
}

const shared = colorStyles();
const styles = StyleSheet.create({
  pressed: { opacity: 0.8 },
  ring: { position: 'absolute', top: 0, left: 0 },
  icon: { left: -2 },
});

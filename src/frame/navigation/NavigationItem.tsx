import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

import { isPhone, rel } from '@/core/deviceMetrics';
import { baseColors } from '@/ui/colorStyles';
import { Pressable } from '@/ui/controls/Pressable';
import { AttentionBadge } from '@/ui/status/AttentionBadge';
import { B } from '@/ui/text/textStyles';
import { Theme } from '@/ui/theme/Theme';

/** The icons have different shapes. These sizes put them on one line. */
const icons = {
  star: { size: rel(20), style: { marginBottom: rel(2) } },
  menu_heart: { size: rel(26), style: { marginBottom: rel(3), top: -rel(1) } },
  ppl: { size: rel(20), style: { marginBottom: rel(5), top: rel(2) } },
  more: { size: rel(44), style: { marginBottom: rel(2), top: -rel(1) } },
};

interface Props {
  icon: keyof typeof icons;
  label: string;
  onPress: () => void;
  disabled?: boolean;
  /** How many new messages or requests the button leads to. */
  count?: number;
  /** Only for a button with a menu: whether the menu is open. */
  isOpen?: boolean;
}

/**
 * One button of the bar. A touch dims it through a shared value, so React needn't draw it again.
 */
export function NavigationItem({ icon, label, onPress, disabled, count, isOpen }: Props) {
  const { size, style } = icons[icon];
  const opacity = useSharedValue(1);
  const dimmed = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  return (
    <Pressable
      role="button"
      aria-label={count ? `${label}, ${count}` : label}
      aria-expanded={isOpen}
      disabled={disabled}
      onPress={onPress}
      onPressIn={() => opacity.set(0.6)}
      onPressOut={() => opacity.set(withTiming(1, { duration: 250 }))}
      style={styles.slot}
    >
      <Animated.View style={[styles.face, dimmed]}>
        <View style={styles.icon}>
          <Theme.Icon name={icon} size={size} jury={disabled ? 0 : undefined} style={style} />
          <AttentionBadge num={count} style={[styles.badge, icon === 'more' && styles.moreBadge]} />
        </View>
        <B semi numberOfLines={1} style={[styles.label, disabled && styles.disabled]}>
          {label}
        </B>
      </Animated.View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  // In a browser, a disabled button would otherwise let touches through beside its face.
  slot: { flex: 1, paddingTop: rel(9), pointerEvents: 'auto' },
  face: { alignItems: 'center' },
  icon: { width: rel(45), height: rel(28), alignItems: 'center', justifyContent: 'center' },
  badge: { top: isPhone ? 0 : rel(5) },
  moreBadge: { left: rel(7) },
  label: {
    fontSize: rel(isPhone ? 10 : 14),
    letterSpacing: 1.3,
    textAlign: 'center',
    textTransform: 'uppercase',
    color: baseColors.black,
  },
  disabled: { opacity: 0.8 },
});

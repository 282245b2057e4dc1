/*
 * Draws a pill-shaped button from a label, with an optional icon before it and optional children
 * after it. The icon also narrows the side padding and left-aligns the label. Disabling the button
 * both blocks presses and halves its opacity.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { Touchable } from '@/ui/controls/Touchable';
import { quizColors } from '@/ui/colorStyles';
import { RenderIcon } from '@/ui/pictures/RenderIcon';
import { Words } from './Words';

interface Props {
  label: string;
  onPress: () => void;
  /** Shown before the label, in a white circle. */
  icon?: 'plus' | 'checkmark' | 'cross';
  /**
   * The label's size in points of the design. The circle and its icon don't follow it.
   */
  size?: number;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
  /** Shown after the label. A child with an absolute position lies over the button. */
  children?: ReactNode;
}

/** The quiz's green button. */
export function QuizButton({ label, onPress, icon, size = 22, disabled, style, children }: Props) {
  // Later styles win, so the caller's `style` can override the padding for icons and the paleness.
  return (
    <Touchable
      role="button"
      activeOpacity={0.8}
      disabled={disabled}
      onPress={onPress}
      style={[styles.button, icon && styles.withIcon, disabled && styles.pale, style]}
    >
      {icon && (
        <View style={styles.circle}>
          <RenderIcon name={icon} size={rel(14)} />
        </View>
      )}
      <Words size={size} face="Bold" style={icon && styles.beside}>
        {label}
      </Words>
      {children}
    </Touchable>
  );
}

/**
 * The height never falls below 44: if `rel(54)` gave 40, the button would still be 44 high. With
 * an icon, the label may shrink, so a long one wraps beside the circle and the button grows.
 * Children that reach past the rounded edge are cut off.
 */
const styles = StyleSheet.create({
  button: {
    minHeight: Math.max(44, rel(54)),
    paddingHorizontal: rel(44),
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: rel(8),
    overflow: 'hidden',
    borderRadius: rel(27),
    backgroundColor: quizColors.green,
  },
  withIcon: { paddingHorizontal: rel(10) },
  pale: { opacity: 0.5 },
  circle: {
    width: rel(28),
    height: rel(28),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 999,
    backgroundColor: 'white',
  },
  beside: { flexShrink: 1, textAlign: 'left' },
});

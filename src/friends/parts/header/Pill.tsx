/*
 * Draws a text button of one line on a translucent white plate. What `Pill` doesn't use itself
 * goes on to `Pressable`, and the caller's styles come last, so they win over the defaults.
 */
import {
  StyleSheet,
  type Insets,
  type StyleProp,
  type TextStyle,
  type ViewStyle,
} from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { baseColors } from '@/ui/colorStyles';
import { Pressable } from '@/ui/controls/Pressable';
import { B } from '@/ui/text/textStyles';

interface Props {
  children: string;
  onPress: () => void;
  'aria-label'?: string;
  /**
   * `Pill` adds no look of its own for this; `LeavePill` passes a style that dims it.
   */
  disabled?: boolean;
  hitSlop?: Insets;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
}

/**
 * If `rel(32)` is 20, this is 26. `RelationControls` halves it to centre a pill on a line.
 */
export const pillHeight = Math.max(26, rel(32));

/** A small button that is readable on any background picture. */
export function Pill({ children, style, textStyle, ...rest }: Props) {
  return (
    <Pressable role="button" {...rest} style={[styles.pill, style]}>
      <B numberOfLines={1} style={[styles.text, textStyle]}>
        {children}
      </B>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  pill: {
    minHeight: pillHeight,
    justifyContent: 'center',
    alignItems: 'center',
    paddingHorizontal: rel(12),
    borderRadius: 999,
    backgroundColor: 'rgba(255, 255, 255, 0.85)',
  },
  text: { fontSize: Math.max(11, rel(14)), color: baseColors.black },
});

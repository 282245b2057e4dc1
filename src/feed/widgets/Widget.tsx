/*
 * Lays out the pressable card that feed widgets share, and offers the divider and text styles for
 * its contents. The caller supplies the contents as children, which the card places side by side.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { rel, width } from '@/core/deviceMetrics';
import { baseColors } from '@/ui/colorStyles';
import { Pressable } from '@/ui/controls/Pressable';
import { looks, RULE } from '../parts/looks';

export const MARGIN = 15;
/**
 * What is left between the two margins: a `width` of 390 gives 390 - 2 * 15 = 360.
 */
const FULL = width - 2 * MARGIN;

interface Props {
  isHalf: boolean;
  isDark?: boolean;
  onPress: () => void;
  children: ReactNode;
}

/**
 * Later styles win, so `half` replaces the gap, width and side padding of `card`.
 */
export const Widget = ({ isHalf, isDark, onPress, children }: Props) => (
  <Pressable
    role="button"
    onPress={onPress}
    style={[looks.edge, styles.card, isHalf && styles.half, isDark && styles.dark]}
  >
    {children}
  </Pressable>
);

export const Divider = () => <View style={styles.divider} />;

export const widgetStyles = StyleSheet.create({
  texts: { flex: 1, gap: 1 },
  small: { color: '#767B8A', fontSize: Math.max(9, rel(11)), letterSpacing: 0.4 },
  large: { color: baseColors.black, fontSize: rel(18) },
  narrow: { color: baseColors.black, fontSize: rel(15) },
});

/**
 * Two halves leave 10 between them: with `FULL` at 360, each is 360 / 2 - 5 = 175.
 */
const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: rel(14),
    width: FULL,
    minHeight: 80,
    marginBottom: 10,
    paddingHorizontal: rel(16),
    paddingVertical: 8,
    borderRadius: 20,
  },
  half: { gap: rel(8), width: FULL / 2 - 5, paddingHorizontal: rel(11) },
  dark: { backgroundColor: baseColors.black },
  divider: { width: 1, height: 44, backgroundColor: RULE },
});

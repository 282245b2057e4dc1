/*
 * Draws the picture of a badge and gives it a spoken title, both looked up from the same `badge`
 * value, which may be missing.
 */
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { namedDrawing } from '@/ui/pictures/namedDrawing';
import { Picture } from '@/ui/pictures/Picture';
import { badgeOf, badgeTitle } from './predictionBadges';

interface Props {
  badge?: number | null;
  style?: StyleProp<ViewStyle>;
}

/**
 * The caller's `style` comes last, so it can override the size, and the picture fills whatever
 * results.
 */
export const PredictionScoreBadge = ({ badge, style }: Props) => (
  <View {...namedDrawing(badgeTitle(badge))} style={[styles.badge, style]}>
    <Picture source={badgeOf(badge).icon} style={styles.picture} />
  </View>
);

const styles = StyleSheet.create({
  badge: { width: rel(120), height: rel(120) },
  picture: { width: '100%', height: '100%' },
});

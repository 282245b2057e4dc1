/*
 * Draws a small dot that widens and turns teal while `isCurrent` is true, and shrinks back to
 * white when it isn't. One shared value between 0 and 1 drives both changes, so width and colour
 * stay in step.
 */
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import Animated, {
  interpolateColor,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';

import { rel } from '@/core/deviceMetrics';
import { baseColors } from '@/ui/colorStyles';

const NARROW = rel(12);
const WIDE = rel(32);

/** Stands for a card; the one in the middle has a wide dot. */
export function Dot({ isCurrent }: { isCurrent: boolean }) {
  // Starts at its end value, so a dot that has just mounted doesn't grow.
  const value = useSharedValue(isCurrent ? 1 : 0);
  useEffect(() => {
    value.set(withTiming(isCurrent ? 1 : 0, { duration: 200 }));
  }, [value, isCurrent]);
  // At 0.5, the width is `NARROW` plus half the difference, as much as `rel(22)` if `rel` scales
  // evenly.
  const look = useAnimatedStyle(() => ({
    width: NARROW + value.get() * (WIDE - NARROW),
    backgroundColor: interpolateColor(value.get(), [0, 1], ['#ffffff', baseColors.teal]),
  }));
  return <Animated.View style={[styles.dot, look]} />;
}

const styles = StyleSheet.create({
  dot: { height: NARROW, marginHorizontal: 5, borderRadius: NARROW / 2 },
});

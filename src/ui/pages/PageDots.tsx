/*
 * Draws one dot for each page, the current one wide and in its own colour. Each dot has a shared
 * value between 0 and 1, from which both its width and its colour follow, so the two change in
 * step. When `current` changes, one dot shrinks while another grows.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  interpolateColor,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';

import { rel } from '@/core/deviceMetrics';
import { range } from '@/core/values/numbers';

const NARROW = rel(12);
const WIDE = rel(32);

interface Colours {
  colour: string;
  otherColour?: string;
}

function Dot({ isCurrent, colour, otherColour = '#ffffff' }: Colours & { isCurrent: boolean }) {
  // Starts at its final value, so a new dot doesn't animate when it first appears.
  const value = useSharedValue(isCurrent ? 1 : 0);
  useEffect(() => {
    value.set(withTiming(isCurrent ? 1 : 0, { duration: 200 }));
  }, [value, isCurrent]);
  const look = useAnimatedStyle(() => ({
    width: NARROW + value.get() * (WIDE - NARROW),
    backgroundColor: interpolateColor(value.get(), [0, 1], [otherColour, colour]),
  }));
  return <Animated.View style={[styles.dot, look]} />;
}

interface Props extends Colours {
  count: number;
  current: number;
}

export const PageDots = ({ count, current, ...colours }: Props) => (
  <View style={styles.row}>
    {range(0, count - 1).map((at) => (
      <Dot key={at} isCurrent={at === current} {...colours} />
    ))}
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'center', marginBottom: rel(24) },
  dot: { height: NARROW, marginHorizontal: 5, borderRadius: NARROW / 2 },
});

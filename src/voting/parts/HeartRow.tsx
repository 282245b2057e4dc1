/*
 * Draws a row of MOST_HEARTS hearts, fills the first of them up to count, and describes the row as
 * one picture to screen readers. An effect watches popsWith and moves the shared value pop, which
 * scales the last filled heart.
 */
import { memo, useEffect, useRef } from 'react';
import { StyleSheet, View, type ColorValue, type StyleProp, type ViewStyle } from 'react-native';
import Animated, {
  Easing,
  interpolate,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withSequence,
  withTiming,
} from 'react-native-reanimated';

import { MOST_HEARTS } from '@/core/contest/rules';
import { useTexts } from '@/core/texts/texts';
import { range } from '@/core/values/numbers';
import { namedDrawing } from '@/ui/pictures/namedDrawing';
import { RenderIcon } from '@/ui/pictures/RenderIcon';

interface Props {
  count: number;
  color: ColorValue;
  emptyColor: ColorValue;
  size: number;
  /** Animates the last filled heart when this changes. */
  popsWith?: object;
  heartStyle?: StyleProp<ViewStyle>;
}

/** All hearts that somebody could give a song in a round. Those that they gave are filled. */
export const HeartRow = memo(function HeartRow({
  count,
  color,
  emptyColor,
  size,
  popsWith,
  heartStyle,
}: Props) {
  const t = useTexts('vote.spoken');
  const before = useRef(popsWith);
  const pop = useSharedValue(1);
  const popping = useAnimatedStyle(() => ({
    transform: [{ scale: interpolate(pop.get(), [0, 0.5, 1], [0, 1.5, 1]) }],
  }));

  useEffect(() => {
    // The first object only gets remembered, and so does one that follows undefined. Objects are
    // compared by identity, so a new one with equal content does pop.
    const hasChanged = popsWith && before.current && popsWith !== before.current;
    before.current = popsWith;
    if (!hasChanged) return;
    const grow = withTiming(1, { duration: 500, easing: Easing.elastic(1) });
    // The heart keeps its size for 100 ms, then vanishes and grows back over 500 ms. A pop of 0,
    // 0.5 and 1 means a scale of 0, 1.5 and 1.
    pop.set(withDelay(100, withSequence(withTiming(0, { duration: 0 }), grow)));
  }, [popsWith, pop]);

  // With a count of 0 no position matches, so nothing is filled or scaled.
  return (
    <View
      {...namedDrawing(
        t('hearts', '{{given}} av {{most}} hjärtan', {
          given: Math.min(count, MOST_HEARTS),
          most: MOST_HEARTS,
        }),
      )}
      style={styles.row}
    >
      {range(1, MOST_HEARTS).map((position) => (
        <Animated.View key={position} style={[heartStyle, position === count && popping]}>
          <RenderIcon name="heart" size={size} color={position <= count ? color : emptyColor} />
        </Animated.View>
      ))}
    </View>
  );
});

const styles = StyleSheet.create({ row: { flexDirection: 'row', alignItems: 'center' } });

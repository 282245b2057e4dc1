/*
 * Runs one shared value from 0 to 1 over two seconds, through endlessly, and derives the letter's
 * opacity, position and size from it, so they cannot drift apart. The effect starts the animation
 * after the first render.
 */
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import Animated, {
  Easing,
  interpolate,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';

import { baseColors } from '@/ui/colorStyles';
import { endlessly } from '@/ui/motion';
import { B } from '@/ui/text/textStyles';

/** The "Z" that rises from the sleeping mascot. */
export function SleepLetter() {
  const turn = useSharedValue(0);
  useEffect(() => {
    turn.set(endlessly(withTiming(1, { duration: 2000, easing: Easing.linear })));
  }, [turn]);
  // At 0.5 the letter is fully opaque, 20 up and at half size. It is transparent at both 0 and 1,
  // so a jump back to the start wouldn't show. Scale comes last in the list, so it doesn't shrink
  // the distances moved.
  const floating = useAnimatedStyle(() => ({
    opacity: interpolate(turn.get(), [0, 0.3, 0.5, 1], [0, 0.5, 1, 0]),
    transform: [
      { translateX: interpolate(turn.get(), [0, 0.2, 0.4, 0.6, 0.8, 1], [0, -5, 0, 5, 0, -5]) },
      { translateY: interpolate(turn.get(), [0, 0.3, 0.5, 1], [0, -5, -20, -50]) },
      { scale: turn.get() },
    ],
  }));
  return (
    <Animated.View aria-hidden style={[styles.place, floating]}>
      <B style={styles.letter}>Z</B>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  // Beside the mascot. Above it, the letter would cover the question.
  place: { position: 'absolute', top: 30, left: '50%', marginLeft: 85 },
  letter: { fontSize: 44, lineHeight: 50, color: baseColors.gray },
});

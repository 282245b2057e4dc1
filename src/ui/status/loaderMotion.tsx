/*
 * Moves the loader's parts through shared values of Reanimated. In each component an effect writes
 * the value and an animated style reads it, so the frames of an animation need no new render by
 * React.
 */
import { useEffect } from 'react';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

import { forAWhile } from '../motion';
import { BLINK, FILL_TIME, type BlinkProps, type FillProps } from './loaderMotion.types';

export function Fill({ width, colour, radius }: FillProps) {
  // Starts at 0, so the first width is animated too.
  const filled = useSharedValue(0);
  useEffect(() => {
    filled.value = withTiming(width, { duration: FILL_TIME });
  }, [width, filled]);
  const fill = useAnimatedStyle(() => ({ width: filled.value }));
  return (
    <Animated.View
      style={[{ height: '100%', borderRadius: radius, backgroundColor: colour }, fill]}
    />
  );
}

export function Blink({ turn, children }: BlinkProps) {
  const opacity = useSharedValue(0);
  useEffect(() => {
    opacity.value = turn ? forAWhile(BLINK) : 1;
  }, [turn, opacity]);
  const shown = useAnimatedStyle(() => ({ opacity: opacity.value }));
  return <Animated.View style={shown}>{children}</Animated.View>;
}

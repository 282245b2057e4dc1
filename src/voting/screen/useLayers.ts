/*
 * Slides two layers with one shared value, 0 for the first and 1 for the second, and hides the one
 * out of view once a timer has marked the slide as settled.
 */
import { useEffect, useState } from 'react';
import { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated';

import { width } from '@/core/deviceMetrics';

const DURATION = 350;

/** Two layers side by side, of which one shows. The other is hidden when it has slid out. */
export function useLayers(isSecond: boolean, slidesIn: boolean) {
  const slide = useSharedValue(isSecond ? 1 : 0);
  const [settled, setSettled] = useState(isSecond);

  useEffect(() => {
    const target = isSecond ? 1 : 0;
    slide.set(slidesIn ? withSpring(target, { duration: DURATION, dampingRatio: 1 }) : target);
    const timer = setTimeout(() => setSettled(isSecond), slidesIn ? 2 * DURATION : 0);
    return () => clearTimeout(timer);
  }, [isSecond, slidesIn, slide]);

  const hidden = { display: 'none' } as const;
  // Right after a change `settled` lags behind, so both layers stay visible while they slide.
  const isStill = settled === isSecond;
  // With a width of 400, a slide of 0.25 puts the layers at -100 and 300, edge to edge.
  const first = useAnimatedStyle(() => ({ transform: [{ translateX: -width * slide.get() }] }));
  const second = useAnimatedStyle(() => ({
    transform: [{ translateX: width * (1 - slide.get()) }],
  }));
  return {
    first: [first, isStill && isSecond && hidden],
    second: [second, isStill && !isSecond && hidden],
  };
}

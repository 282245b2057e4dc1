import { useEffect } from 'react';
import {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
  type SharedValue,
} from 'react-native-reanimated';

import { isOld } from '@/core/deviceMetrics';
import { hasLessMotion } from '@/ui/motion';

const LARGE = 1.1;

/** Each half beat reads `pulse` anew, so the speed may change at any time. */
function throb(scale: SharedValue<number>, pulse: SharedValue<number>, target: number) {
  'worklet';
  const isUp = target > 1;
  const easing = isUp ? Easing.in(Easing.ease) : Easing.out(Easing.ease);
  scale.set(
    withTiming(target, { duration: pulse.get(), easing }, (hasArrived) => {
      if (hasArrived) throb(scale, pulse, isUp ? 1 : LARGE);
    }),
  );
}

/** Makes something beat. `pulse` is the length of half a beat. */
export function useThrob(pulse: SharedValue<number>, isBeating = true) {
  const scale = useSharedValue(1);
  useEffect(() => {
    if (isOld || hasLessMotion || !isBeating) return;
    throb(scale, pulse, LARGE);
    return () => cancelAnimation(scale);
  }, [scale, pulse, isBeating]);
  return useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }));
}

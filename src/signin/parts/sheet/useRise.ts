import { useEffect, useState } from 'react';
import { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { height } from '@/core/deviceMetrics';

const SPRING = { mass: 1, stiffness: 230, damping: 31 };
/** How far the sheet moves: its own height, and a little more. */
const WAY = 0.9 * height + 50;

/**
 * Moves a sheet up and down. When it is down it is hidden, so that nothing in it can get the focus.
 */
export function useRise(open: boolean) {
  const position = useSharedValue(0);
  const [isAway, setAway] = useState(true);
  if (open && isAway) setAway(false);

  useEffect(() => {
    const end = (finished?: boolean) => {
      'worklet';
      if (finished && !open) scheduleOnRN(setAway, true);
    };
    position.set(withSpring(open ? 1 : 0, SPRING, end));
  }, [open, position]);

  const raised = useAnimatedStyle(() => {
    const up = Math.min(1, Math.max(0, position.get()));
    return { transform: [{ translateY: (1 - up) * WAY }] };
  });
  return [raised, { display: isAway ? 'none' : 'flex' } as const];
}

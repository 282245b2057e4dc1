import { useEffect, useRef } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent, ViewStyle } from 'react-native';

import type { Snapping } from './useSnapping.types';

/**
 * Not every browser reports the end of a swipe. So it is over when nothing has moved for this long.
 */
const PAUSE = 120;

const snapping = { scrollSnapType: 'x mandatory' } as ViewStyle;
/** As on a phone, a hard swipe stops at the next item. */
const item = { scrollSnapAlign: 'center', scrollSnapStop: 'always' } as ViewStyle;

export const useSnapping: Snapping = (interval, onSettle) => {
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const goal = useRef<{ index: number; go: () => void }>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);

  function settle(index: number) {
    const wanted = goal.current;
    goal.current = undefined;
    // While a swipe is coming to rest, a browser ignores `scrollTo`. So repeat it now.
    if (wanted && wanted.index !== index) wanted.go();
    else onSettle(index);
  }
  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const { x } = nativeEvent.contentOffset;
    clearTimeout(timer.current);
    timer.current = setTimeout(() => settle(Math.round(x / interval)), PAUSE);
  };
  return {
    list: {
      style: snapping,
      onScroll,
      scrollEventThrottle: 16,
      onTouchStart: () => void (goal.current = undefined),
    },
    item,
    lead(list, index) {
      const go = () => list?.scrollTo({ x: index * interval, animated: true });
      goal.current = { index, go };
      go();
    },
  };
};

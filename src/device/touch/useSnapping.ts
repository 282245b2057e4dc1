import { useRef } from 'react';

import type { Snapping } from './useSnapping.types';

const NONE = -1;

/**
 * Makes a horizontal list stop only at multiples of `interval`, and reports where it has stopped.
 */
export const useSnapping: Snapping = (interval, onSettle) => {
  // The item that `lead` scrolls to. If the list stops at another item, ignore that stop: Android
  // reports a stop even when a motion is only interrupted.
  const awaited = useRef<number>(undefined);
  return {
    list: {
      snapToInterval: interval,
      decelerationRate: 'fast',
      disableIntervalMomentum: true,
      // While a finger moves the list, ignore every stop: `NONE` is no item's number.
      onScrollBeginDrag: () => void (awaited.current = NONE),
      onScrollEndDrag: () => void (awaited.current = undefined),
      onMomentumScrollEnd({ nativeEvent }) {
        const index = Math.round(nativeEvent.contentOffset.x / interval);
        if (awaited.current !== undefined && awaited.current !== index) return;
        awaited.current = undefined;
        onSettle(index);
      },
    },
    lead(list, index) {
      awaited.current = index;
      list?.scrollTo({ x: index * interval, animated: true });
    },
  };
};

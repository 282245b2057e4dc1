import type { Snapping } from './useSnapping.types';

/** Lets a horizontal list stop at multiples of `interval` only, and tells where it has stopped. */
export const useSnapping: Snapping = (interval, onSettle) => ({
  list: {
    snapToInterval: interval,
    decelerationRate: 'fast',
    disableIntervalMomentum: true,
    onMomentumScrollEnd: ({ nativeEvent }) =>
      onSettle(Math.round(nativeEvent.contentOffset.x / interval)),
  },
});

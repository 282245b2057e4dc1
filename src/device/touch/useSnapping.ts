import type { Snapping } from './useSnapping.types';

/**
 * Makes a horizontal list stop only at multiples of `interval`, and reports where it has stopped.
 */
export const useSnapping: Snapping = (interval, onSettle) => ({
  list: {
    snapToInterval: interval,
    decelerationRate: 'fast',
    disableIntervalMomentum: true,
    onMomentumScrollEnd: ({ nativeEvent }) =>
      onSettle(Math.round(nativeEvent.contentOffset.x / interval)),
  },
  lead: (list, index) => list?.scrollTo({ x: index * interval, animated: true }),
});

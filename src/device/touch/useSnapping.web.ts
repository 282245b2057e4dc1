import { useEffect, useRef, type FocusEvent } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent, ViewStyle } from 'react-native';

import type { Snapping } from './useSnapping.types';

/**
 * Not every browser reports the end of a swipe. So it is over when nothing has moved for this long.
 */
const PAUSE = 120;

const snapping = { scrollSnapType: 'x mandatory' } as ViewStyle;
/** As on a phone, a hard swipe stops at the next item. */
const item = { scrollSnapAlign: 'center', scrollSnapStop: 'always' } as ViewStyle;

export const useSnapping: Snapping = (interval, onSettle, chosen) => {
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const goal = useRef<{ index: number; go: () => void }>(undefined);
  /** Whether the viewer has moved the list last, and not the focus. */
  const isByHand = useRef(false);
  useEffect(() => () => clearTimeout(timer.current), []);

  function settle(index: number) {
    const wanted = goal.current;
    goal.current = undefined;
    // While a swipe is coming to rest, a browser ignores `scrollTo`. So repeat it now.
    if (wanted && wanted.index !== index) wanted.go();
    else if (isByHand.current || chosen === undefined) onSettle(index);
  }
  function settleSoon(index: number) {
    clearTimeout(timer.current);
    timer.current = setTimeout(() => settle(index), PAUSE);
  }
  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    settleSoon(Math.round(nativeEvent.contentOffset.x / interval));
  };
  return {
    list: {
      style: snapping,
      onScroll,
      scrollEventThrottle: 16,
      onTouchStart() {
        goal.current = undefined;
        isByHand.current = true;
      },
      ...{ onWheel: () => void (isByHand.current = true) },
      onFocus: () => void (isByHand.current = false),
      onBlur(event) {
        // eslint-disable-next-line no-restricted-syntax -- the types know the phones' event only
        const { currentTarget, relatedTarget } = event as unknown as FocusEvent<HTMLElement>;
        if (chosen === undefined || currentTarget.contains(relatedTarget)) return;
        currentTarget.scrollTo({ left: chosen * interval, behavior: 'smooth' });
      },
    },
    item,
    lead(list, index) {
      const go = () => list?.scrollTo({ x: index * interval, animated: true });
      goal.current = { index, go };
      isByHand.current = true;
      go();
      // The focus may have scrolled there already. Then nothing moves, and no event comes.
      if (chosen !== undefined) settleSoon(index);
    },
  };
};

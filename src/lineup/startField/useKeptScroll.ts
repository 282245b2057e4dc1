import { useEffect, useState, type RefObject } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent, ScrollView } from 'react-native';
import { useLocation } from 'react-router';

import { historyEntry } from '@/core/navigation/globalHistory';

/** The page may still be growing for so long after it has been scrolled to its old place. */
const SETTLING = 500;

function createKeeper(start: number) {
  let offset = start;
  // Until then the scroller reports where it stands by itself, which is the top.
  let isRestored = start <= 0;
  return {
    scrollPos: () => offset,
    isRestored: () => isRestored,
    restored() {
      isRestored = true;
    },
    moveTo(scrolled: number) {
      offset = scrolled;
      const entry = historyEntry();
      if (entry) entry.state = { ...entry.state, scrollPosition: scrolled };
    },
  };
}

/**
 * Keeps how far a page is scrolled beside its place in the history, and brings a viewer who comes
 * back to the same spot, once `isReady` says that its rows are there.
 */
export function useKeptScroll(
  scroller: RefObject<ScrollView | null>,
  isReady: boolean,
  onMove: () => void,
) {
  const { state } = useLocation();
  const [keeper] = useState(() => createKeeper(state?.scrollPosition ?? 0));

  useEffect(() => {
    if (!isReady) return;
    const timer = setTimeout(keeper.restored, SETTLING);
    return () => clearTimeout(timer);
  }, [isReady, keeper]);

  const onContentSizeChange = () => {
    if (!keeper.isRestored() && isReady)
      scroller.current?.scrollTo({ y: keeper.scrollPos(), animated: false });
    onMove();
  };
  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    if (keeper.isRestored()) keeper.moveTo(nativeEvent.contentOffset.y);
    onMove();
  };
  return { scrollPos: keeper.scrollPos, events: { onContentSizeChange, onScroll } };
}

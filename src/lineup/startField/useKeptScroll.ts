import { useEffect, useState, type RefObject } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent, ScrollView } from 'react-native';
import { useLocation } from 'react-router';

import { historyEntry } from '@/core/navigation/globalHistory';

/** How long the page may still grow after it was scrolled back to its old position. */
const SETTLING = 500;

function createKeeper(start: number) {
  let offset = start;
  // Until then the scroll view itself reports the top as its position.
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
 * Stores the scroll position in the history, and scrolls back to it when the viewer returns.
 * `isReady` says when the rows are there.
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

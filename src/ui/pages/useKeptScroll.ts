import { useEffect, useRef, useState, type RefObject } from 'react';
import type {
  LayoutChangeEvent,
  NativeScrollEvent,
  NativeSyntheticEvent,
  ScrollView,
} from 'react-native';

import { useKept } from '@/core/navigation/useKept';

/** How long the page may still grow after it was scrolled back to its old position. */
const SETTLING = 500;

function createKeeper(start: number, keep: (offset: number) => void) {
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
      keep(scrolled);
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
  onMove = () => {},
) {
  const [start, keep] = useKept('scrollPosition', 0);
  const [keeper] = useState(() => createKeeper(start, keep));

  useEffect(() => {
    if (!isReady) return;
    const timer = setTimeout(keeper.restored, SETTLING);
    return () => clearTimeout(timer);
  }, [isReady, keeper]);

  const visible = useRef(0);
  const onLayout = ({ nativeEvent }: LayoutChangeEvent) => {
    visible.current = nativeEvent.layout.height;
  };
  const onContentSizeChange = (_: number, height: number) => {
    if (!keeper.isRestored() && isReady) {
      // If the page has become shorter, an iPhone would scroll beyond its end.
      const within = Math.max(0, Math.min(keeper.scrollPos(), height - visible.current));
      scroller.current?.scrollTo({ y: within, animated: false });
    }
    onMove();
  };
  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    if (keeper.isRestored()) keeper.moveTo(nativeEvent.contentOffset.y);
    onMove();
  };
  return { scrollPos: keeper.scrollPos, events: { onLayout, onContentSizeChange, onScroll } };
}

import { useCallback, useEffect, useRef, type RefObject } from 'react';
import type {
  LayoutChangeEvent,
  NativeScrollEvent,
  NativeSyntheticEvent,
  ScrollView,
} from 'react-native';

import { useKept } from '@/core/navigation/useKept';

/** How long the page may still grow after it was scrolled back to its old position. */
const SETTLING = 500;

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
  const offset = useRef(start);
  const scrollPos = useCallback(() => offset.current, []);
  // Whether the page was scrolled back. Before that, the scroll view reports the top as its
  // position.
  const isRestored = useRef(start <= 0);

  useEffect(() => {
    if (!isReady) return;
    const timer = setTimeout(() => (isRestored.current = true), SETTLING);
    return () => clearTimeout(timer);
  }, [isReady]);

  const visible = useRef(0);
  const onLayout = ({ nativeEvent }: LayoutChangeEvent) => {
    visible.current = nativeEvent.layout.height;
  };
  const onContentSizeChange = (_: number, height: number) => {
    if (!isRestored.current && isReady) {
      // If the page has become shorter, an iPhone would scroll beyond its end.
      const within = Math.max(0, Math.min(offset.current, height - visible.current));
      scroller.current?.scrollTo({ y: within, animated: false });
    }
    onMove();
  };
  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    if (isRestored.current) {
      offset.current = nativeEvent.contentOffset.y;
      keep(offset.current);
    }
    onMove();
  };
  return { scrollPos, events: { onLayout, onContentSizeChange, onScroll } };
}

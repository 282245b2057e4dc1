import { useCallback, useEffect, useRef, type RefObject } from 'react';
import type {
  LayoutChangeEvent,
  NativeScrollEvent,
  NativeSyntheticEvent,
  ScrollView,
} from 'react-native';

import { useKept } from '@/core/navigation/useKept';

/**
 * How long the page may go on growing once its rows have been drawn. During this time, it is
 * scrolled to its old position each time its height changes.
 */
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
  // Whether the page is at its old position again. Until then the scroll view reports the top,
  // which must not be stored.
  const isRestored = useRef(start <= 0);
  const settling = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(settling.current), []);

  const visible = useRef(0);
  const onLayout = ({ nativeEvent }: LayoutChangeEvent) => {
    visible.current = nativeEvent.layout.height;
  };
  const onContentSizeChange = (_: number, height: number) => {
    if (!isRestored.current && isReady) {
      // Count from here: a slow phone may need longer than `SETTLING` to draw the rows.
      settling.current ??= setTimeout(() => (isRestored.current = true), SETTLING);
      // The page may have become shorter, and an iPhone would scroll beyond its end.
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
  /**
   * For a part of a page, such as a tab: when it has closed and opens again, it begins at its top.
   * Does nothing if the viewer has left the page.
   */
  const forget = () => keep(0);
  return { scrollPos, forget, events: { onLayout, onContentSizeChange, onScroll } };
}

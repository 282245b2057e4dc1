import { useRef } from 'react';
import type { ScrollView } from 'react-native';

import { width } from '@/core/deviceMetrics';

/** Props for a horizontal list, as wide as the app, that opens scrolled to `x`. */
export function useStartAt(x: number) {
  const scroller = useRef<ScrollView>(null);
  const isPlaced = useRef(!x);
  const onContentSizeChange = (contentWidth: number) => {
    if (isPlaced.current || !contentWidth) return;
    isPlaced.current = true;
    // Don't scroll beyond the end of the list, as an iPhone would. `x` may come from an earlier
    // visit, when the list was longer.
    const within = Math.max(0, Math.min(x, contentWidth - width));
    scroller.current?.scrollTo({ x: within, animated: false });
  };
  return { ref: scroller, onContentSizeChange };
}

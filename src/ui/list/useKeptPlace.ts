import type { LegendListRef } from '@legendapp/list/react-native';
import { useLayoutEffect, useRef, useState, type RefObject } from 'react';

import { historyEntry, timeHere } from '@/core/navigation/globalHistory';

/** The row at the top, and how much of it has been scrolled away. */
interface Place {
  key: string;
  offset: number;
}

/** One for each list with a name, in the state of the history's entry. */
type Places = Record<string, Place | undefined>;

/**
 * A list that opens later is a new visit, as in a dialog. Rows that come later would move what is
 * being read.
 */
const PATIENCE = 3000;

const isScrolled = (list: LegendListRef | null) => (list?.getState().scroll ?? 0) > 0;

/**
 * Going back leads to the row where the viewer has left the list. It isn't a number of points, because
 * rows come, and most aren't measured yet. Returns the row to begin with.
 */
export function useKeptPlace<Row>(
  list: RefObject<LegendListRef | null>,
  name: string | undefined,
  rows: readonly Row[],
  keyOf: (row: Row) => string,
) {
  const [start, setStart] = useState<{ index: number; viewOffset: number }>();
  const kept = useRef<Place>(undefined);

  useLayoutEffect(() => {
    if (!name) return;
    const here = historyEntry();
    const places: Places | undefined = here?.state?.places;
    if (timeHere() < PATIENCE) kept.current = places?.[name];
    return () => {
      const entry = historyEntry();
      const { current } = list;
      // Whoever is at the very top wants to see what is new there.
      const place = isScrolled(current)
        ? current?.anchorVisibleContent({ hold: false })
        : undefined;
      // Somebody who leaves again at once may not have been led there yet.
      const left = place ?? (timeHere() < PATIENCE ? kept.current : undefined);
      // By then, the history knows where the viewer is. Whoever has closed a dialog is still here.
      queueMicrotask(() => {
        const now = historyEntry();
        // A page may stay until the next one is loaded.
        const own = entry === now ? here : entry;
        if (!own || own === now) return;
        own.state = { ...own.state, places: { ...own.state?.places, [name]: left } };
      });
    };
  }, [list, name]);

  useLayoutEffect(() => {
    const place = kept.current;
    if (!place || start || timeHere() >= PATIENCE || isScrolled(list.current)) return;
    const index = rows.findIndex((row) => keyOf(row) === place.key);
    // Otherwise the row may still come.
    if (index >= 0) setStart({ index, viewOffset: -place.offset });
  }, [list, rows, keyOf, start]);

  return start;
}

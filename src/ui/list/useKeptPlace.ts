import type { LegendListRef } from '@legendapp/list/react-native';
import { useLayoutEffect, useState, type RefObject } from 'react';

import { historyEntry } from '@/core/navigation/globalHistory';

/** The row at the top, and how much of it has been scrolled away. */
interface Place {
  key: string;
  offset: number;
}

/** One for each list with a name, in the state of the history's entry. */
type Places = Record<string, Place>;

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

  useLayoutEffect(() => {
    if (!name) return;
    const places: Places | undefined = historyEntry()?.state?.places;
    const place = places?.[name];
    const index = place ? rows.findIndex((row) => keyOf(row) === place.key) : -1;
    // eslint-disable-next-line react-hooks/set-state-in-effect -- before anything was painted
    if (place && index >= 0) setStart({ index, viewOffset: -place.offset });
    return () => {
      const entry = historyEntry();
      // eslint-disable-next-line react-hooks/exhaustive-deps -- the list as it is left
      const left = list.current?.anchorVisibleContent({ hold: false });
      // By then, the history knows where the viewer is. Whoever has closed a dialog is still here.
      queueMicrotask(() => {
        if (!entry || entry === historyEntry()) return;
        entry.state = { ...entry.state, places: { ...entry.state?.places, [name]: left } };
      });
    };
    // eslint-disable-next-line react-hooks/exhaustive-deps -- only the rows of the first moment count
  }, [name]);

  return start;
}

import type { LegendListRef } from '@legendapp/list/react-native';
import { useEffectEvent, useLayoutEffect, useRef, useState, type RefObject } from 'react';

import { historyEntry, timeHere } from '@/core/navigation/globalHistory';

/** A row, and how far the top of the list is below its upper edge. */
interface Anchor {
  key: string;
  offset: number;
}

interface Place extends Anchor {
  /** The rows above, the nearest first. One of them stands in if the row has gone. */
  above: string[];
}

const MOST_ABOVE = 10;

/** One for each list with a name, in the state of the history's entry. */
type Places = Record<string, Place | undefined>;

/**
 * A list that opens later is a new visit, as in a dialog. Rows that come later would move what is
 * being read.
 */
const PATIENCE = 3000;

const isScrolled = (list: LegendListRef | null) => (list?.getState().scroll ?? 0) > 0;

/**
 * The first row whose upper edge can be seen. What is above it, such as the rest of a tall row, isn't
 * measured yet when the viewer comes back. Amid a row that is taller than the screen, it is the row
 * whose upper edge is nearest.
 */
function anchorIn<Row>(list: LegendListRef, keyOf: (row: Row) => string): Anchor | undefined {
  const { data, indexByKey, scrollLength } = list.getState();
  const top = list.anchorVisibleContent({ hold: false });
  if (!top || top.offset <= 0) return top;
  for (const row of data.slice(indexByKey(top.key))) {
    const next = list.anchorVisibleContent({ key: keyOf(row), hold: false });
    if (next && next.offset <= 0) return -next.offset - scrollLength < top.offset ? next : top;
  }
  return top;
}

function placeIn<Row>(list: LegendListRef, keyOf: (row: Row) => string): Place | undefined {
  const anchor = anchorIn(list, keyOf);
  if (!anchor) return;
  const { data, indexByKey } = list.getState();
  const above = data.slice(0, indexByKey(anchor.key)).slice(-MOST_ABOVE).reverse();
  return { ...anchor, above: above.map(keyOf) };
}

/** The library takes the very edge of the first row for the top of the list, above its header. */
const FIRST_EDGE = -2;

/** Where to begin, unless the row may still come. */
function startAmong(keys: string[], { key, offset, above }: Place, isFilling: boolean) {
  const index = keys.indexOf(key);
  if (index >= 0) return { index, viewOffset: -offset };
  if (isFilling) return;
  const nearest = above.map((one) => keys.indexOf(one)).find((at) => at >= 0);
  if (nearest !== undefined) return { index: nearest, viewOffset: nearest ? 0 : FIRST_EDGE };
  // Only the list's header is left above, so the next row takes the place of the one that has gone.
  if (above.length >= MOST_ABOVE) return;
  return { index: 0, viewOffset: offset < 0 ? -offset : FIRST_EDGE };
}

/**
 * Going back leads to the row where the viewer has left the list. It isn't a number of points, because
 * rows come, and most aren't measured yet. Returns the row to begin with.
 */
export function useKeptPlace<Row>(
  list: RefObject<LegendListRef | null>,
  name: string | undefined,
  rows: readonly Row[],
  keyOf: (row: Row) => string,
  isFilling: boolean,
) {
  const [start, setStart] = useState<{ index: number; viewOffset: number }>();
  const kept = useRef<Place>(undefined);
  // Whoever is at the very top wants to see what is new there.
  const placeNow = useEffectEvent(({ current }: typeof list) =>
    current && isScrolled(current) ? placeIn(current, keyOf) : undefined,
  );

  useLayoutEffect(() => {
    if (!name) return;
    const here = historyEntry();
    const places: Places | undefined = here?.state?.places;
    if (timeHere() < PATIENCE) kept.current = places?.[name];
    return () => {
      const entry = historyEntry();
      // Somebody who leaves again at once may not have been led there yet.
      const left = placeNow(list) ?? (timeHere() < PATIENCE ? kept.current : undefined);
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
    if (!place || !rows.length) return;
    // Until it shows, the list knows no place, and goes to an old index if rows come above.
    const isShown = () =>
      !!list.current?.anchorVisibleContent({ key: keyOf(rows[0]), hold: false });
    if (start ? isShown() : timeHere() >= PATIENCE || isScrolled(list.current)) return;
    const next = startAmong(rows.map(keyOf), place, isFilling);
    if (next && next.index !== start?.index) setStart(next);
  }, [list, rows, keyOf, isFilling, start]);

  return start;
}

import type { LegendListRef } from '@legendapp/list/react-native';
import { useEffectEvent, useLayoutEffect, useRef, useState, type RefObject } from 'react';

import { historyEntry, timeHere } from '@/core/navigation/globalHistory';

/**
 * A row, and how far the upper end of the visible part of the list is below the row's upper edge.
 */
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
 * How long after a page was opened its lists may still go to their old places. Later, somebody may
 * be reading there. A list that opens later, as in a dialog, begins anew.
 */
const PATIENCE = 3000;

const isScrolled = (list: LegendListRef | null) => (list?.getState().scroll ?? 0) > 0;

/**
 * The first row whose upper edge can be seen. A row above it, such as a tall one of which only the
 * end shows, isn't measured yet when the viewer comes back. If a row is taller than the screen, and
 * no upper edge shows, it is the row whose upper edge is nearest.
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

/**
 * A list that begins exactly at the edge of its first row would show its header, because the
 * library takes that edge for the top of the list. So it begins a little beside the edge.
 */
const FIRST_EDGE = -2;

/** The row to begin with, or `undefined` if the kept row may still be loaded. */
function startAmong(keys: string[], { key, offset, above }: Place, isFilling: boolean) {
  const index = keys.indexOf(key);
  if (index >= 0) return { index, viewOffset: -offset };
  if (isFilling) return;
  const nearest = above.map((one) => keys.indexOf(one)).find((at) => at >= 0);
  if (nearest !== undefined) return { index: nearest, viewOffset: nearest ? 0 : FIRST_EDGE };
  // No row above is left either. If `above` had them all, the first row takes the place.
  if (above.length >= MOST_ABOVE) return;
  return { index: 0, viewOffset: offset < 0 ? -offset : FIRST_EDGE };
}

/**
 * Going back leads to the row where the viewer has left the list. The place isn't kept as a number
 * of points, because new rows come above it, and most rows aren't measured yet. Returns the row to
 * begin with.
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
  // At the very top no place is kept: whoever was there wants to see what is new.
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
      // If the viewer leaves again at once, the list may not have reached its old place yet, so
      // that place is kept.
      const left = placeNow(list) ?? (timeHere() < PATIENCE ? kept.current : undefined);
      // Wait until the history has changed. If it doesn't, only a dialog was closed, and there is
      // nothing to keep.
      queueMicrotask(() => {
        const now = historyEntry();
        // If this page stayed until the next one was loaded, the history had changed before: then
        // `here` is its entry.
        const own = entry === now ? here : entry;
        if (!own || own === now) return;
        own.state = { ...own.state, places: { ...own.state?.places, [name]: left } };
      });
    };
  }, [list, name]);

  useLayoutEffect(() => {
    const place = kept.current;
    if (!place || !rows.length) return;
    // Until its rows show, the list has only an index to begin at, which is wrong once rows come
    // above.
    const isShown = () =>
      !!list.current?.anchorVisibleContent({ key: keyOf(rows[0]), hold: false });
    if (start ? isShown() : timeHere() >= PATIENCE || isScrolled(list.current)) return;
    const next = startAmong(rows.map(keyOf), place, isFilling);
    if (next && next.index !== start?.index) setStart(next);
  }, [list, rows, keyOf, isFilling, start]);

  return start;
}

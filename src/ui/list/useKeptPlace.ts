import type { LegendListRef } from '@legendapp/list/react-native';
import { useEffectEvent, useLayoutEffect, useRef, useState, type RefObject } from 'react';
import { useLocation } from 'react-router';

import { historyEntry, timeHere } from '@/core/navigation/globalHistory';
import { keep, keptAt } from '@/core/navigation/useKept';

/**
 * A row, and how far its upper edge is above the top of the list's visible part. Negative if the
 * edge is below that.
 */
interface Anchor {
  key: string;
  offset: number;
}

interface Place extends Anchor {
  /**
   * The keys of the rows above this row, the nearest first. If this row has gone when the viewer
   * comes back, the list opens at one of those.
   */
  above: string[];
}

const MOST_ABOVE = 10;

/**
 * Where the viewer was in each list of a page, by the list's name. The page's entry in the history
 * has this as `state.places`.
 */
type Places = Record<string, Place | undefined>;

/**
 * How long after a page was opened its lists may still jump to the row where the viewer left them,
 * in milliseconds. Later, a jump would disturb somebody who reads. So a list that opens later, as
 * in a dialog, begins at its top.
 */
const PATIENCE = 3000;

const isScrolled = (list: LegendListRef | null) => (list?.getState().scroll ?? 0) > 0;

/**
 * The row at which the list will open again: the first one whose upper edge can be seen. A row that
 * begins above the screen won't do, because it isn't measured yet when the viewer comes back. If
 * one row fills the screen, so that no edge can be seen, take the row with the nearest upper edge.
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
 * If a list began exactly at the upper edge of its first row, the library would take that for the
 * top of the list, and show the header. So it begins two points further down.
 */
const FIRST_EDGE = -2;

/**
 * The row at which the list opens when the viewer comes back: the kept one or, if that has gone,
 * one near it. `undefined` if the kept row may still be loaded, or if its place isn't known.
 */
function startAmong(keys: string[], { key, offset, above }: Place, isFilling: boolean) {
  const index = keys.indexOf(key);
  if (index >= 0) return { index, viewOffset: -offset };
  if (isFilling) return;
  const nearest = above.map((one) => keys.indexOf(one)).find((at) => at >= 0);
  if (nearest !== undefined) return { index: nearest, viewOffset: nearest ? 0 : FIRST_EDGE };
  // The rows in `above` have gone, too. If they were all that stood above the kept row, its place
  // is now the top of the list. If `above` is full, there may have been more, and its place isn't
  // known.
  if (above.length >= MOST_ABOVE) return;
  return { index: 0, viewOffset: offset < 0 ? -offset : FIRST_EDGE };
}

/**
 * When the viewer goes back to a page, its list opens at the row where they left it. The app
 * remembers the row, not how far the list was scrolled: by now, new rows may have pushed it down.
 * Returns the row at which the list opens.
 */
export function useKeptPlace<Row>(
  list: RefObject<LegendListRef | null>,
  name: string | undefined,
  rows: readonly Row[],
  keyOf: (row: Row) => string,
  isFilling: boolean,
) {
  const { key } = useLocation();
  const [start, setStart] = useState<{ index: number; viewOffset: number }>();
  const kept = useRef<Place>(undefined);
  const keepPlace = useEffectEvent(({ current }: typeof list, name: string, key: string) => {
    // At the very top no place is kept, because the viewer wants to see what is new there.
    const place = current && isScrolled(current) ? placeIn(current, keyOf) : undefined;
    // The viewer may leave the page again before the list has reached its old place. Then keep that
    // place.
    const left = place ?? (timeHere() < PATIENCE ? kept.current : undefined);
    // The history changes only after the list has closed. If it doesn't change, only the list has
    // closed, for example with its dialog, and its place isn't kept.
    queueMicrotask(() => {
      if (historyEntry()?.key !== key)
        keep(key, 'places', { ...keptAt(key)?.places, [name]: left });
    });
  });

  useLayoutEffect(() => {
    if (!name) return;
    const places: Places | undefined = historyEntry()?.state?.places;
    if (timeHere() < PATIENCE) kept.current = places?.[name];
    return () => keepPlace(list, name, key);
  }, [list, name, key]);

  useLayoutEffect(() => {
    const place = kept.current;
    if (!place || !rows.length) return;
    // Until the list has opened at the kept row, new rows may come above that row. Then the index
    // in `start` is wrong, so look for the row again.
    const isShown = () =>
      !!list.current?.anchorVisibleContent({ key: keyOf(rows[0]), hold: false });
    if (start ? isShown() : timeHere() >= PATIENCE || isScrolled(list.current)) return;
    const next = startAmong(rows.map(keyOf), place, isFilling);
    if (next && next.index !== start?.index) setStart(next);
  }, [list, rows, keyOf, isFilling, start]);

  return start;
}

import type { LegendListProps, LegendListRef } from '@legendapp/list/react-native';
import { useLayoutEffect, useMemo, useRef, useState, type RefObject } from 'react';
import type { LayoutChangeEvent, View } from 'react-native';

import { noteArrival } from '@/device/touch/arrivals';

type Place = Pick<
  LegendListProps<unknown>,
  'maintainVisibleContentPosition' | 'maintainScrollAtEndThreshold' | 'onItemSizeChanged'
>;

/** Keeps the visible rows in their place when others change. */
export function usePlace(
  list: RefObject<LegendListRef | null>,
  frame: RefObject<View | null>,
  startsAtEnd: boolean,
  inUse: Set<object>,
): Place {
  return useMemo(
    () => ({
      maintainVisibleContentPosition: {
        data: true,
        size: true,
        // New rows push the visible ones down only while the viewer is at the very top and uses
        // nothing there. In a chat they never do, because the rows above are older.
        shouldRestorePosition: () =>
          startsAtEnd || inUse.size > 0 || (list.current?.getState().scroll ?? 0) > 0,
      },
      // Whoever has scrolled up only a little is reading, too, so the list doesn't follow new rows.
      maintainScrollAtEndThreshold: 0,
      // In a hidden screen every row measures 0, so the list would mount all of them.
      onItemSizeChanged({ itemKey, size, previous }) {
        if (size > 0 || previous <= 0 || frame.current?.getBoundingClientRect().width !== 0) return;
        list.current?.setItemSize(itemKey, { height: previous, width: 0 });
      },
    }),
    [list, frame, startsAtEnd, inUse],
  );
}

/**
 * When a row leaves, those below it move up. A press just then was meant for another row, and is
 * ignored.
 */
export function useMovingRows<Row>(
  frame: RefObject<View | null>,
  rows: readonly Row[],
  keyOf: (row: Row) => string,
): void {
  const before = useRef<string[]>([]);
  useLayoutEffect(() => {
    const keys = rows.map(keyOf);
    const left = new Set(keys);
    const gap = before.current.findIndex((key) => !left.has(key));
    if (gap >= 0 && before.current.slice(gap).some((key) => left.has(key)))
      noteArrival(frame.current);
    before.current = keys;
  }, [frame, rows, keyOf]);
}

/** A hidden list can't correct its scroll position, so new rows wait until it is shown again. */
export function useRowsWhileShown<Rows>(newest: Rows) {
  const [held, hold] = useState<Rows>();
  return {
    rows: held ?? newest,
    onLayout: ({ nativeEvent }: LayoutChangeEvent) =>
      hold(nativeEvent.layout.width ? undefined : (held ?? newest)),
  };
}

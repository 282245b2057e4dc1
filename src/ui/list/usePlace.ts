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
        // Whether the visible rows keep their place when new rows come in above them. Usually they
        // do, except at the very top of the list: there they move down, to show the new rows. In a
        // chat they always keep their place, because its new rows at the top are older messages.
        // They also stay while the viewer uses something in a row, such as a clip that plays.
        shouldRestorePosition: () =>
          startsAtEnd || inUse.size > 0 || (list.current?.getState().scroll ?? 0) > 0,
      },
      // Scroll to new rows only if the viewer is at the very end. Somebody who has scrolled up,
      // even a little, is reading.
      maintainScrollAtEndThreshold: 0,
      // In a hidden screen every row measures 0, and the list would mount all rows. So put back the
      // previous height.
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

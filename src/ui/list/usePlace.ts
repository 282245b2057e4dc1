import type { LegendListProps, LegendListRef } from '@legendapp/list/react-native';
import { useMemo, useState, type RefObject } from 'react';
import type { LayoutChangeEvent, View } from 'react-native';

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
        // Only who is at the very top, and uses nothing there, sees new rows come. In a chat the rows
        // above are older.
        shouldRestorePosition: () =>
          startsAtEnd || inUse.size > 0 || (list.current?.getState().scroll ?? 0) > 0,
      },
      // Somebody who has scrolled up a little is reading, too.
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

/** A hidden list can't correct its scroll position, so new rows wait until it is shown again. */
export function useRowsWhileShown<Rows>(newest: Rows) {
  const [held, hold] = useState<Rows>();
  return {
    rows: held ?? newest,
    onLayout: ({ nativeEvent }: LayoutChangeEvent) =>
      hold(nativeEvent.layout.width ? undefined : (held ?? newest)),
  };
}

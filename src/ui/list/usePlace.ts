import type { LegendListProps, LegendListRef } from '@legendapp/list/react-native';
import { useMemo, useRef, useState, type RefObject } from 'react';
import type { LayoutChangeEvent, View } from 'react-native';

type Place = Pick<
  LegendListProps<unknown>,
  'maintainVisibleContentPosition' | 'onMetricsChange' | 'onItemSizeChanged'
>;

/** What keeps the rows in sight where they are, whatever happens around them. */
export function usePlace(
  list: RefObject<LegendListRef | null>,
  frame: RefObject<View | null>,
  startsAtEnd: boolean,
): Place {
  const headerHeight = useRef(0);
  return useMemo(
    () => ({
      maintainVisibleContentPosition: {
        data: true,
        size: true,
        // Who is at the top, or still looks at the header, sees new rows come. In a chat the rows
        // above are the past, and nobody does.
        shouldRestorePosition: () =>
          startsAtEnd || (list.current?.getState().scroll ?? 0) > headerHeight.current / 2,
      },
      onMetricsChange({ headerSize }) {
        headerHeight.current = headerSize;
      },
      // In a hidden screen every row measures 0, and there would be room for all of them.
      onItemSizeChanged({ itemKey, size, previous }) {
        if (size > 0 || previous <= 0 || frame.current?.getBoundingClientRect().width !== 0) return;
        list.current?.setItemSize(itemKey, { height: previous, width: 0 });
      },
    }),
    [list, frame, startsAtEnd],
  );
}

/** A hidden list can't scroll to make up for new rows, so they wait until it is shown again. */
export function useRowsWhileShown<Rows>(newest: Rows) {
  const [held, hold] = useState<Rows>();
  return {
    rows: held ?? newest,
    onLayout: ({ nativeEvent }: LayoutChangeEvent) =>
      hold(nativeEvent.layout.width ? undefined : (held ?? newest)),
  };
}

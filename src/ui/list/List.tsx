import { LegendList, type LegendListRef, type LegendListState } from '@legendapp/list/react-native';
import {
  memo,
  useCallback,
  useImperativeHandle,
  useMemo,
  useRef,
  useState,
  type ReactElement,
  type ReactNode,
  type Ref,
  type RefObject,
} from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { facts } from '@/device/system/facts';
import { InUse } from './useHoldsPlace';
import { useKeptPlace } from './useKeptPlace';
import { useMovingRows, usePlace, useRowsWhileShown } from './usePlace';

/** Like `useState`, but begins anew when the list uses the row's views for another row. */
export { useRecyclingState as useRowState } from '@legendapp/list/react-native';

interface Move {
  animated?: boolean;
}

export interface ListHandle {
  scrollToStart(move?: Move): void;
  scrollToEnd(move?: Move): void;
  /** Scrolls until a row is at the top. */
  scrollToRow(key: string, move?: Move): void;
}

interface Props<Row> {
  /** From top to bottom, even if the list starts at its end. */
  rows: readonly Row[];
  /**
   * A row's name in the list. When rows are added or removed, the list uses the keys to stay at the
   * rows that the viewer sees. A row's index can't be its key, because it changes.
   */
  keyOf: (row: Row) => string;
  /**
   * Draws a row. Pass the same function each time, because a new one redraws every row. With the
   * same one, a row is redrawn only if it is a new object.
   */
  draw: (row: Row) => ReactNode;
  /** The views of a row are reused only for rows of the same kind. */
  kindOf?: (row: Row) => string;
  /**
   * For headings: whether a row stays at the top until the next such row pushes it away. Give it a
   * background, or the rows that pass below it shine through.
   */
  sticks?: (row: Row) => boolean;
  /** An estimate, for rows that haven't been measured yet. */
  usualHeight?: number;
  columns?: number;
  header?: ReactElement | null;
  footer?: ReactElement | null;
  /** Shown between header and footer while there are no rows. */
  empty?: ReactElement | null;
  /**
   * For a chat: the list opens at its last row, and scrolls to each new row while the viewer is at
   * the end. If the rows don't fill the list, they stand at its lower edge.
   */
  startsAtEnd?: boolean;
  onNearStart?: () => void;
  /** Whether a phone lets viewers drag the list beyond its ends, as it does by default. */
  bounces?: boolean;
  /** Called with the rows that are at least partly visible, when they change. */
  onVisibleRows?: (rows: Row[]) => void;
  /** Space around the rows, which scrolls with them. */
  padding?: { top?: number; bottom?: number; sides?: number };
  /** The style of the list's outer view, which fills its parent by default. */
  style?: StyleProp<ViewStyle>;
  /**
   * If the list has a name and the viewer goes back to its page, it opens at the row where they
   * left it. A list with `startsAtEnd` always opens at its end. Tests use the name, too.
   */
  name?: string;
  /**
   * Whether more rows are still being loaded. If the row where the viewer left the list isn't there
   * yet, the list waits for that row. Without `isFilling`, the list would open somewhere else.
   */
  isFilling?: boolean;
  ref?: Ref<ListHandle>;
}

const ANY_PART = { viewAreaCoveragePercentThreshold: 0 };

/**
 * Puts a `View` around the content. In a browser, the library's own views are plain elements, where
 * a bare text would have no width, height or margins of its own.
 */
const boxed = (content: ReactNode) => (content ? <View>{content}</View> : null);

function DrawnRow<Row>({ row, draw }: { row: Row; draw: Props<Row>['draw'] }) {
  return boxed(draw(row));
}
// `memo` loses the type parameter of a component.
const KeptRow = memo(DrawnRow) as typeof DrawnRow;

/**
 * If a row is further away than this many screens, the list jumps there. A smooth scroll over rows
 * that aren't measured yet might stop too early.
 */
const LONGEST_GLIDE = 3;

function handleOf(list: RefObject<LegendListRef | null>): ListHandle {
  const glides = (move: Move | undefined, target: (state: LegendListState) => number) => {
    const state = list.current?.getState();
    if (!state || move?.animated === false) return false;
    return Math.abs(target(state) - state.scroll) <= LONGEST_GLIDE * state.scrollLength;
  };
  return {
    scrollToStart(move) {
      void list.current?.scrollToOffset({ offset: 0, animated: glides(move, () => 0) });
    },
    scrollToEnd(move) {
      const animated = glides(move, (state) => state.contentLength - state.scrollLength);
      void list.current?.scrollToEnd({ animated });
    },
    scrollToRow(key, move) {
      const animated = glides(move, (state) => state.positionByKey(key) ?? Infinity);
      void list.current?.scrollToKey({ key, animated });
    },
  };
}

/** A list of any length. Only the rows near the screen are mounted, and their views are reused. */
export function List<Row>({
  rows: newest,
  keyOf,
  draw,
  kindOf,
  sticks,
  usualHeight,
  columns,
  header,
  footer,
  empty,
  startsAtEnd = false,
  onNearStart,
  bounces = true,
  onVisibleRows,
  padding: { top = 0, bottom = 0, sides = 0 } = {},
  style,
  name,
  isFilling = false,
  ref,
}: Props<Row>) {
  const list = useRef<LegendListRef>(null);
  const frame = useRef<View>(null);
  const { rows, onLayout } = useRowsWhileShown(newest);
  useMovingRows(frame, rows, keyOf);
  const [inUse] = useState(() => new Set<object>());
  const place = usePlace(list, frame, startsAtEnd, inUse);
  const start = useKeptPlace(list, startsAtEnd ? undefined : name, rows, keyOf, isFilling);

  useImperativeHandle(ref, () => handleOf(list), []);

  const renderItem = useCallback(
    ({ item }: { item: Row }) => <KeptRow row={item} draw={draw} />,
    [draw],
  );
  const headings = useMemo(
    () => sticks && rows.flatMap((row, index) => (sticks(row) ? [index] : [])),
    [rows, sticks],
  );
  const room = useMemo(
    () => ({ paddingTop: top, paddingBottom: bottom, paddingLeft: sides, paddingRight: sides }),
    [top, bottom, sides],
  );

  return (
    <View ref={frame} style={[styles.frame, style]} onLayout={onLayout} testID={name}>
      <InUse value={inUse}>
        <LegendList
          key={start ? `back to ${start.index}` : 'new'}
          ref={list}
          recycleItems
          data={rows}
          keyExtractor={keyOf}
          renderItem={renderItem}
          extraData={draw}
          getItemType={kindOf}
          stickyHeaderIndices={headings}
          estimatedItemSize={usualHeight}
          numColumns={columns}
          ListHeaderComponent={boxed(header)}
          ListFooterComponent={boxed(footer)}
          ListEmptyComponent={boxed(empty)}
          initialScrollAtEnd={startsAtEnd}
          initialScrollIndex={start}
          alignItemsAtEnd={startsAtEnd}
          maintainScrollAtEnd={startsAtEnd}
          onStartReached={onNearStart && (() => onNearStart())}
          viewabilityConfig={onVisibleRows && ANY_PART}
          onViewableItemsChanged={
            onVisibleRows &&
            (({ viewableItems }) => onVisibleRows(viewableItems.map(({ item }) => item)))
          }
          showsVerticalScrollIndicator={false}
          style={FILL}
          contentContainerStyle={room}
          {...place}
          {...dragging(bounces)}
        />
      </InUse>
    </View>
  );
}

const dragging = (bounces: boolean) =>
  facts.os === 'web'
    ? {}
    : ({
        bounces,
        overScrollMode: bounces ? 'auto' : 'never',
        // Otherwise the first tap on a row would only close the keyboard.
        keyboardShouldPersistTaps: 'handled',
      } as const);

// In a browser, `LegendList` gives this style to a plain element, which lacks the `minHeight: 0` of
// a `View`.
const FILL = { flex: 1, minHeight: 0 };

const styles = StyleSheet.create({ frame: { flex: 1, overflow: 'hidden' } });

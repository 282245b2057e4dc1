import { memo, useCallback, useEffect, useRef, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

import { width } from '@/core/deviceMetrics';
import { outOfReach } from '@/device/screen/outOfReach';
import { EntryPage } from './EntryPage';
import { EntryTop } from './EntryTop';
import { mounted, type Pages } from './pages';
import type { VoteCompetition, VoteEntry } from '../state/voteCompetition';

const MOVE = 300;
const REST = 100;

interface Props {
  competition: VoteCompetition;
  pages: Pages;
  onMove: (entryId: number) => void;
  /** Called when the page has slid out. */
  onSettle: () => void;
  onBack: () => void;
}

/**
 * The pages of the entries, side by side in two rows that move together: the headers, and below
 * them the hearts.
 */
export const EntryTabs = memo(function EntryTabs(props: Props) {
  const { competition, pages, onMove, onSettle, onBack } = props;
  const { order, current, slot } = pages;
  const isMoving = !!pages.leaving;
  const place = useSharedValue(slot);
  const busyUntil = useRef(0);

  useEffect(() => {
    place.set(isMoving ? withTiming(slot, { duration: MOVE }) : slot);
    if (!isMoving) return;
    const timer = setTimeout(onSettle, MOVE + REST);
    return () => clearTimeout(timer);
  }, [slot, isMoving, place, onSettle]);
  const row = useAnimatedStyle(() => ({ transform: [{ translateX: -width * place.get() }] }));

  const entryOf = (id: number) => competition.entries.find(({ entry_id }) => entry_id === id);

  const move = useCallback(
    (entryId: number) => {
      if (Date.now() < busyUntil.current) return;
      busyUntil.current = Date.now() + MOVE + REST;
      onMove(entryId);
    },
    [onMove],
  );

  const { headers, hearts } = mounted(pages);
  const cells = (placed: typeof headers, draw: (entry: VoteEntry) => ReactNode) =>
    placed.map(({ entryId, slot: at }) => {
      const entry = entryOf(entryId);
      return (
        <View
          key={entryId}
          style={[styles.cell, { left: at * width }]}
          {...(entryId !== current && outOfReach)}
        >
          {entry && draw(entry)}
        </View>
      );
    });
  return (
    <View style={styles.area}>
      <View style={styles.headers}>
        <Animated.View style={[styles.row, row]}>
          {cells(headers, (entry) => (
            <EntryTop
              entry={entry}
              isCurrent={entry.entry_id === current}
              previous={order[order.indexOf(entry.entry_id) - 1]}
              next={order[order.indexOf(entry.entry_id) + 1]}
              onMove={move}
              onBack={onBack}
            />
          ))}
        </Animated.View>
      </View>
      <Animated.View style={[styles.row, styles.area, row]}>
        {cells(hearts, (entry) => (
          <EntryPage competition={competition} entry={entry} />
        ))}
      </Animated.View>
    </View>
  );
});

const styles = StyleSheet.create({
  area: { flex: 1 },
  row: { flexDirection: 'row' },
  headers: { backgroundColor: 'black' },
  // All cells begin at the left edge of the row, and are moved from there.
  cell: { width, marginRight: -width },
});

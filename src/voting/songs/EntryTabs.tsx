import { memo, useCallback, useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

import { width } from '@/core/deviceMetrics';
import { EntryPage } from './EntryPage';
import { EntryTop } from './EntryTop';
import type { VoteCompetition } from '../state/voteCompetition';

const MOVE = 300;
const REST = 100;

interface Props {
  competition: VoteCompetition;
  /** Entry ids from the first page to the last. */
  order: number[];
  current: number;
  /** The pages stand on the screen. */
  isOpen: boolean;
  onMove: (entryId: number) => void;
  onBack: () => void;
}

/** Whatever can be seen: the current page and, while it moves in, the one that it pushes out. */
function useVisible(index: number): number[] {
  const [visible, setVisible] = useState([index]);
  if (!visible.includes(index)) setVisible([...visible, index]);
  useEffect(() => {
    const timer = setTimeout(() => setVisible([index]), MOVE);
    return () => clearTimeout(timer);
  }, [index]);
  return visible;
}

/**
 * The pages of the entries side by side, in two rows that move as one: the headers, and below them
 * the hearts. Only what can be seen has a heart; the neighbours' headers wait with their pictures.
 */
export const EntryTabs = memo(function EntryTabs(props: Props) {
  const { competition, order, current, isOpen, onMove, onBack } = props;
  const index = Math.max(0, order.indexOf(current));
  const visible = useVisible(index);
  const place = useSharedValue(index);
  const wasOpen = useRef(false);
  const busyUntil = useRef(0);

  useEffect(() => {
    // Pages that come in from the list stand where they belong.
    place.set(wasOpen.current ? withTiming(index, { duration: MOVE }) : index);
    wasOpen.current = isOpen;
  }, [index, isOpen, place]);
  const row = useAnimatedStyle(() => ({ transform: [{ translateX: -width * place.get() }] }));

  const move = useCallback(
    (entryId: number) => {
      if (Date.now() < busyUntil.current) return;
      busyUntil.current = Date.now() + MOVE + REST;
      onMove(entryId);
    },
    [onMove],
  );

  const entries = order.flatMap(
    (id) => competition.entries.find(({ entry_id }) => entry_id === id) ?? [],
  );
  return (
    <View style={styles.area}>
      <Animated.View style={[styles.row, styles.headers, row]}>
        {entries.map((entry, at) => (
          <View key={entry.entry_id} style={styles.cell} aria-hidden={at !== index}>
            {(Math.abs(at - index) < 2 || visible.includes(at)) && (
              <EntryTop
                entry={entry}
                rounds={competition.rounds}
                isCurrent={at === index}
                previous={order[at - 1]}
                next={order[at + 1]}
                onMove={move}
                onBack={onBack}
              />
            )}
          </View>
        ))}
      </Animated.View>
      <Animated.View style={[styles.row, styles.area, row]}>
        {entries.map((entry, at) => (
          <View key={entry.entry_id} style={styles.cell} aria-hidden={at !== index}>
            {isOpen && visible.includes(at) && (
              <EntryPage competition={competition} entry={entry} />
            )}
          </View>
        ))}
      </Animated.View>
    </View>
  );
});

const styles = StyleSheet.create({
  area: { flex: 1 },
  row: { flexDirection: 'row' },
  headers: { backgroundColor: 'black' },
  cell: { width },
});

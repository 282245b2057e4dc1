import { memo, useEffect, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSharedValue, withTiming } from 'react-native-reanimated';

import { width } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { outOfReach } from '@/device/screen/outOfReach';
import { Moving } from '@/ui/pages/Moving';
import { EntryPage } from './EntryPage';
import { EntryTop } from './EntryTop';
import { mounted, type Pages } from './pages';
import { SongArrow } from './SongArrow';
import type { VoteCompetition, VoteEntry } from '../state/voteCompetition';

const MOVE = 300;
const REST = 100;

interface Props {
  competition: VoteCompetition;
  pages: Pages;
  onMove: (entryId: number) => void;
  /** Called a moment after the pages have stopped moving. */
  onSettle: () => void;
  /** Goes back from the first page to the list. */
  onBack: () => void;
}

/**
 * The pages of the entries, side by side in two rows that move together: the headers, and below
 * them the hearts. The arrows to the other pages stay where they are.
 */
export const EntryTabs = memo(function EntryTabs(props: Props) {
  const { competition, pages, onMove, onSettle, onBack } = props;
  const t = useTexts('vote.spoken');
  const { order, current, slot } = pages;
  const isMoving = pages.leaving.length > 0;
  const position = useSharedValue(slot);

  useEffect(() => {
    position.set(isMoving ? withTiming(slot, { duration: MOVE }) : slot);
    if (!isMoving) return;
    const timer = setTimeout(onSettle, MOVE + REST);
    return () => clearTimeout(timer);
  }, [slot, isMoving, position, onSettle]);

  const entryOf = (id: number) => competition.entries.find(({ entry_id }) => entry_id === id);
  const { headers, hearts } = mounted(pages);
  const cells = (placed: typeof headers, draw: (entry: VoteEntry) => ReactNode) =>
    placed.map(({ entryId, slot: at }) => {
      const entry = entryOf(entryId);
      return (
        <Moving
          key={entryId}
          {...{ at, position }}
          style={styles.cell}
          {...(entryId !== current && outOfReach)}
        >
          {entry && draw(entry)}
        </Moving>
      );
    });

  const index = order.indexOf(current);
  const [previous, next] = [order[index - 1], order[index + 1]];
  return (
    <View style={styles.area}>
      <View style={[styles.row, styles.headers]}>
        {cells(headers, (entry) => (
          <EntryTop entry={entry} isCurrent={entry.entry_id === current} />
        ))}
        <SongArrow
          to="left"
          label={t('previous', 'Föregående Artist')}
          onPress={previous ? () => onMove(previous) : onBack}
        />
        {next && (
          <SongArrow to="right" label={t('next', 'Nästa Artist')} onPress={() => onMove(next)} />
        )}
      </View>
      <View style={[styles.row, styles.area]}>
        {cells(hearts, (entry) => (
          <EntryPage
            competition={competition}
            entry={entry}
            isCurrent={entry.entry_id === current}
          />
        ))}
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  area: { flex: 1 },
  row: { flexDirection: 'row' },
  headers: { backgroundColor: 'black' },
  // The margin puts all pages at the left edge of the row, one over the other. From there, each is
  // moved to its place.
  cell: { width, marginRight: -width },
});

/*
 * Draws rows that the caller has already divided up, each in its own `WhenNear`, so that pictures
 * load row by row.
 */
import { StyleSheet, View } from 'react-native';

import { rel, width } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import type { Approach } from '../approach';
import { FieldHeadline } from './FieldHeadline';
import type { EntryDetails } from '../../state/getCompetition';
import type { FieldPlace } from '../../state/openArtist';
import { SingleArtist } from './SingleArtist';
import { WhenNear } from './WhenNear';

/**
 * A column takes 130: a cell of 110 and a gap of 20. A screen 3.2 times as wide as `rel(130)` gets
 * 3 columns.
 */
export const gridColumns = Math.floor(width / rel(130));

interface Props {
  /** null is an empty cell. */
  rows: (EntryDetails | null)[][];
  place: FieldPlace;
  approach: Approach;
}

/** All artists of a season that has no start order. */
export function ArtistGrid({ rows, place, approach }: Props) {
  const t = useTexts('entries.general');
  return (
    <>
      <FieldHeadline>{t('all_entries', 'Alla bidrag')}</FieldHeadline>
      {rows.map((row, nr) => (
        <WhenNear key={nr} approach={approach} style={styles.row}>
          {row.map((item, at) =>
            item ? (
              <SingleArtist key={item.entry_id} item={item} place={place} />
            ) : (
              <View key={`empty ${at}`} style={styles.empty} />
            ),
          )}
        </WhenNear>
      ))}
    </>
  );
}

/**
 * Rows are centred, so an empty cell must be as wide as an artist. Without it, the artists in an
 * unfilled last row would move out of their columns.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    justifyContent: 'center',
    gap: rel(20),
    marginBottom: rel(18),
  },
  empty: { width: rel(110) },
});

/*
 * Reads the running season from the store and draws it in one of two forms. Without a start order,
 * all artists go into one grid. With one, the current competition comes first, then those who have
 * gone on, then the remaining competitions. The page's `approach` is handed on to every row, so
 * that pictures wait for the viewer to scroll near.
 */
import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { useAppSelector } from '@/core/store/useAppSelector';
import type { Approach } from './approach';
import { ArtistGrid, gridColumns } from './rows/ArtistGrid';
import { gridRows } from './gridRows';
import { CompetitionRows } from './rows/CompetitionRows';
import { CompRow } from './rows/CompRow';
import { FieldHeadline } from './rows/FieldHeadline';
import { runningArtists, useContestWeek } from './runningSeason';
import { WhenNear } from './rows/WhenNear';

interface Props {
  approach: Approach;
  scrollPos: () => number;
}

/**
 * The running season: this week's competition, who has gone on to the final or the qualification,
 * and the other competitions.
 */
export function RunningSeasonRows({ approach, scrollPos }: Props) {
  const t = useTexts('entries.general');
  // Before the season's data arrives, `settings` is undefined. Both flags are then false, and the
  // grid is drawn.
  const { seasonId = -1, settings } = useAppSelector(({ lineup }) => lineup.seasonInfo) ?? {};
  const hasStartOrder = !!settings?.startOrder;
  const includeCountry = !!settings?.includeCountry;
  const week = useContestWeek();
  // Counts all competitions of the season, not just those in `rest`.
  const hasHeadline = useAppSelector(({ lineup }) => lineup.competitions.length > 2);
  const artists = useAppSelector(runningArtists);
  // `CompRow` is memoised, so a new object in each render would make every row draw again.
  const place = useMemo(() => ({ seasonId, scrollPos }), [seasonId, scrollPos]);

  // This return must stay below all hooks, because React needs them in the same order in every
  // render.
  if (!hasStartOrder) {
    return (
      <ArtistGrid rows={gridRows(artists, gridColumns, 3)} place={place} approach={approach} />
    );
  }
  const { current, isDecidedFinal, final, semi, rest } = week;
  return (
    <>
      {current && (
        <WhenNear approach={approach}>
          <CompRow
            comp={current}
            place={place}
            includeCountry={includeCountry}
            isCurrent
            isFinalWithResults={isDecidedFinal}
          />
        </WhenNear>
      )}
      {(final || semi) && <FieldHeadline>{t('artist_through', 'Artister vidare')}</FieldHeadline>}
      {final && (
        <WhenNear approach={approach}>
          <CompRow comp={final} place={place} includeCountry={includeCountry} isResults />
        </WhenNear>
      )}
      {semi && (
        <WhenNear approach={approach}>
          {final && <View style={styles.rule} />}
          <CompRow comp={semi} place={place} includeCountry={includeCountry} isResults />
        </WhenNear>
      )}
      <CompetitionRows
        competitions={rest}
        hasHeadline={hasHeadline}
        place={place}
        includeCountry={includeCountry}
        approach={approach}
      />
    </>
  );
}

/**
 * The line between the final and the qualification, drawn only when both are shown.
 */
const styles = StyleSheet.create({
  rule: {
    height: StyleSheet.hairlineWidth,
    marginHorizontal: rel(18),
    backgroundColor: 'white',
    opacity: 0.4,
  },
});

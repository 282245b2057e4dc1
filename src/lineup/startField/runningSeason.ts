import { useMemo } from 'react';
import { createSelector } from 'reselect';

import type { RootState } from '@/core/store/RootState';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useClockReading } from '@/ui/useClockReading';
import { getCompetition, type CompetitionDetails } from '../state/getCompetition';
import { withPlaces } from './fieldCompetition';
import { oncePerArtist } from './gridRows';
import { weekBegins, weekOf } from './weekOf';

type State = Pick<RootState, 'app' | 'lineup' | 'results'>;

// The contest's state without a song on stage. The page of all seasons doesn't show which song is
// on stage, so it needn't redraw when the next one begins.
const quiet = { current: {} };

const runningCompetitions = createSelector(
  ({ lineup }: State) => lineup,
  ({ results }: State) => results.results,
  (lineup, results) =>
    lineup.competitions.map(({ competition_id }) =>
      withPlaces(getCompetition(lineup, quiet, competition_id) as CompetitionDetails, results),
    ),
);

/**
 * The running season's competitions, for the page of all seasons. Redraws when the week of the next
 * competition begins.
 */
export function useContestWeek() {
  const competitions = useAppSelector(runningCompetitions);
  const number = useAppSelector(({ app }) => app.state.current.competitionNr);
  const begins = useMemo(() => weekBegins(competitions, number), [competitions, number]);
  const isNear = useClockReading(() => Date.now() > begins, 10_000);
  return useMemo(() => weekOf(competitions, number, isNear), [competitions, number, isNear]);
}

/**
 * All artists of the running season, sorted by song title. They show until the start order is
 * published.
 */
export const runningArtists = createSelector(
  ({ lineup }: State) => lineup,
  (lineup) => oncePerArtist(getCompetition(lineup, quiet, 0).entries ?? []),
);

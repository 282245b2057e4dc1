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

// The start field doesn't show who is on stage, so that a broadcast doesn't redraw its rows.
const quiet = { current: {} };

/** All competitions of the running season, with their results. */
const runningCompetitions = createSelector(
  ({ lineup }: State) => lineup,
  ({ results }: State) => results.results,
  (lineup, results) =>
    lineup.competitions.map(({ competition_id }) =>
      withPlaces(getCompetition(lineup, quiet, competition_id) as CompetitionDetails, results),
    ),
);

/**
 * This week's competitions on the start field. It follows the clock, and redraws when a new week
 * begins.
 */
export function useContestWeek() {
  const competitions = useAppSelector(runningCompetitions);
  const number = useAppSelector(({ app }) => app.state.current.competitionNr);
  const begins = useMemo(() => weekBegins(competitions, number), [competitions, number]);
  const isNear = useClockReading(() => Date.now() > begins, 10_000);
  return useMemo(() => weekOf(competitions, number, isNear), [competitions, number, isNear]);
}

/**
 * All artists of the running season by song title, for the time before the start order is
 * published.
 */
export const runningArtists = createSelector(
  ({ lineup }: State) => lineup,
  (lineup) => oncePerArtist(getCompetition(lineup, quiet, 0).entries ?? []),
);

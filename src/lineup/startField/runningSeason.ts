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

// The field shows nobody on stage, so the broadcast going on must not build a row anew.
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

/** What the start field shows of them this week. It follows the clock, and redraws when the week turns. */
export function useContestWeek() {
  const competitions = useAppSelector(runningCompetitions);
  const number = useAppSelector(({ app }) => app.state.current.competitionNr);
  const begins = useMemo(() => weekBegins(competitions, number), [competitions, number]);
  const isNear = useClockReading(() => Date.now() > begins, 10_000);
  return useMemo(() => weekOf(competitions, number, isNear), [competitions, number, isNear]);
}

/** All artists of the running season by song title, for as long as nobody knows who sings when. */
export const runningArtists = createSelector(
  ({ lineup }: State) => lineup,
  (lineup) => oncePerArtist(getCompetition(lineup, quiet, 0).entries ?? []),
);

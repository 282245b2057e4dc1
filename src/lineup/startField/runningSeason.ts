import { createSelector } from 'reselect';

import type { RootState } from '@/core/store/RootState';
import { getCompetition, type CompetitionDetails } from '../state/getCompetition';
import { withPlaces } from './fieldCompetition';
import { oncePerArtist } from './gridRows';
import { weekOf } from './weekOf';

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

/** What the start field shows of them this week. */
export const contestWeek = createSelector(
  runningCompetitions,
  ({ app }: State) => app.state.current.competitionNr,
  (competitions, competitionNr) => weekOf(competitions, competitionNr, Date.now()),
);

/** All artists of the running season by song title, for as long as nobody knows who sings when. */
export const runningArtists = createSelector(
  ({ lineup }: State) => lineup,
  (lineup) => oncePerArtist(getCompetition(lineup, quiet, 0).entries ?? []),
);

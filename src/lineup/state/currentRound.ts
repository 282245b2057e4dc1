import { createSelector } from 'reselect';

import { timestamp } from '@/core/dates';
import type { RootState } from '@/core/store/RootState';

type State = Pick<RootState, 'app' | 'lineup'>;

/** A round without a deadline counts as ending now, so the screen says that it closes soon. */
const deadline = (text: string | undefined) => (text === undefined ? Date.now() : timestamp(text));

export const currentRound = createSelector(
  ({ app }: State) => app.state.current.round,
  ({ app }: State) => app.state.current.roundMode,
  ({ app, lineup }: State) =>
    lineup.competitions.find((one) => one.competition_id === app.state.current.competitionNr),
  (round, roundMode, competition) => ({
    round,
    roundMode,
    deadlines: (competition
      ? { 1: deadline(competition.round1Deadline), 2: deadline(competition.round2Deadline) }
      : {}) as Record<number, number>,
  }),
);

import { createSelector } from 'reselect';

import type { RootState } from '@/core/store/RootState';
import { orderEntries } from './orderEntries';
import { voteCompetition } from './voteCompetition';
import { currentVoteMode } from './voteMode';

/** The entries of the vote screen, open ones apart from closed ones. */
export const orderedEntries = createSelector(
  voteCompetition,
  currentVoteMode,
  ({ app }: RootState) => app.state.current.votingClosed,
  (competition, mode, votingClosed) => orderEntries(competition?.entries ?? [], mode, votingClosed),
);

/** The same as ids, in the order of the pages. */
export const voteOrder = createSelector(orderedEntries, ({ open, closed }) =>
  [...open, ...closed].map(({ entry_id }) => entry_id),
);

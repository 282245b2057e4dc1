import { createSelector } from 'reselect';

import type { RootState } from '@/core/store/RootState';
import { onStageEntry, voteCompetition } from './voteCompetition';
import { currentVoteMode } from './voteMode';
import type { VoteEntry } from './voteCompetition';
import type { VoteMode } from './voteMode';

const NO_PLACE = 999;
const nameOf = ({ contestant }: VoteEntry) => contestant?.artist_name ?? '';

/**
 * By place, then by name. Names are compared by code units, as in the lists that the contest
 * publishes.
 */
function byPlace(one: VoteEntry, other: VoteEntry): number {
  const places = (one.finalPosition || NO_PLACE) - (other.finalPosition || NO_PLACE);
  if (places || nameOf(one) === nameOf(other)) return places;
  return nameOf(one) < nameOf(other) ? -1 : 1;
}

/** Entries that are open for votes, and those that aren't, which come after them. */
export function orderEntries(entries: VoteEntry[], mode: VoteMode, votingClosed: number[] = []) {
  const isClosed = ({ entry_id, finalPosition }: VoteEntry) =>
    votingClosed.includes(entry_id) || (mode === 'DURING' && finalPosition > 0);
  return {
    open: entries.filter((entry) => !isClosed(entry)),
    closed: entries.filter(isClosed).sort(byPlace),
  };
}

/** The entries of the vote screen, in two lists. */
export const orderedEntries = createSelector(
  voteCompetition,
  currentVoteMode,
  ({ app }: RootState) => app.state.current.votingClosed,
  (competition, mode, votingClosed) => orderEntries(competition?.entries ?? [], mode, votingClosed),
);

/** The ids of these entries, in the order of their pages. */
export const voteOrder = createSelector(orderedEntries, ({ open, closed }) =>
  [...open, ...closed].map(({ entry_id }) => entry_id),
);

/** The entry on stage if the vote screen has it, or else 0. */
export function listedSongOnStage(state: RootState): number {
  const entry = onStageEntry(state);
  return voteOrder(state).includes(entry) ? entry : 0;
}

import { createSelector } from 'reselect';

import type { RootState } from '@/core/store/RootState';
import { onStageEntry, voteCompetition } from './voteCompetition';
import { currentVoteMode } from './voteMode';
import type { VoteEntry } from './voteCompetition';
import type { VoteMode } from './voteMode';

const NO_PLACE = 999;
const nameOf = ({ contestant }: VoteEntry) => contestant?.artist_name ?? '';

/**
 * Names are compared by their character codes, as in the lists that the contest publishes, and not
 * by the Swedish alphabet.
 */
function byPlace(one: VoteEntry, other: VoteEntry): number {
  const places = (one.finalPosition || NO_PLACE) - (other.finalPosition || NO_PLACE);
  if (places || nameOf(one) === nameOf(other)) return places;
  return nameOf(one) < nameOf(other) ? -1 : 1;
}

/** Separates the open entries from the closed ones, which the vote screen lists last. */
export function orderEntries(entries: VoteEntry[], mode: VoteMode, votingClosed: number[] = []) {
  const isClosed = ({ entry_id, finalPosition }: VoteEntry) =>
    votingClosed.includes(entry_id) || (mode === 'DURING' && finalPosition > 0);
  return {
    open: entries.filter((entry) => !isClosed(entry)),
    closed: entries.filter(isClosed).sort(byPlace),
  };
}

export const orderedEntries = createSelector(
  voteCompetition,
  currentVoteMode,
  ({ app }: RootState) => app.state.current.votingClosed,
  (competition, mode, votingClosed) => orderEntries(competition?.entries ?? [], mode, votingClosed),
);

/** The ids of the vote screen's entries, in the order of their pages. */
export const voteOrder = createSelector(orderedEntries, ({ open, closed }) =>
  [...open, ...closed].map(({ entry_id }) => entry_id),
);

/** The entry on stage, or 0 if there is none or the vote screen doesn't list it. */
export function listedSongOnStage(state: RootState): number {
  const entry = onStageEntry(state);
  return voteOrder(state).includes(entry) ? entry : 0;
}

import { MOST_HEARTS } from '@/core/contest/rules';
import type { RootState } from '@/core/store/RootState';
import { userVotesForEntry } from '../state/selectors';
import { finalPositionOf } from '../state/voteCompetition';

export type HeartStatus = 'open' | 'full' | 'closed' | 'out' | 'toFinal' | 'geoRestricted';

/** Whether the viewer can give an entry a heart now ("open") or, if not, the first reason why. */
export function heartStatus(state: RootState, entryId: number): HeartStatus {
  const { geoRestricted } = state.app;
  const { voting, votingClosed, round, competitionNr } = state.app.state.current;
  const votes = userVotesForEntry(state.user.currentUserId, state.votes.users, entryId);
  if (geoRestricted) return 'geoRestricted';
  if (!voting) return 'closed';
  if (votingClosed?.includes(entryId)) return 'out';
  if (votes[round ?? 0] >= MOST_HEARTS) return 'full';
  return finalPositionOf(state.results.results, competitionNr, entryId) > 0 ? 'toFinal' : 'open';
}

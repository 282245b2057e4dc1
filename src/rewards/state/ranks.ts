import { currentUser } from '@/backend/user/currentUser';
import { rankUpdated } from '@/backend/user/userEvents';
import type { Rank } from '@/backend/user/userRecord';
import { addRank } from '@/core/notices/notices';
import type { Thunk } from '@/core/store/actions';
import type { RootState } from '@/core/store/RootState';
import { integer } from '@/core/values/numbers';
import { unlockRewards } from './achievements';
import type { RankTable } from './pulseSlice';

export const ownRank = (state: RootState): number => integer(currentUser(state)?.rank?.rank) || 0;

/** The rank that decides which themes and outfits are locked. Everybody has at least the first. */
export const reachedRank = (state: RootState): number => ownRank(state) || 1;

/**
 * The progress bar is empty at the highest score of the previous rank, and full at the lowest score
 * of the next rank.
 */
export function rankProgress(table: RankTable['ranks'], standing: Rank) {
  const rank = integer(standing.rank) || 0;
  const score = integer(standing.score) || 0;
  const start = (rank && table?.[rank - 1]?.[1]) || 0;
  const goal = (rank && table?.[rank + 1]?.[0]) || 0;
  const share = score > goal ? 1 : (score - start) / (goal - start);
  return {
    percent: Number.isFinite(share) && (goal || score) ? Math.max(0, 100 * share) : 0,
    label: goal ? `${score}/${goal}` : String(score),
  };
}

/**
 * Stores the viewer's rank and score. If the rank is new, also shows a notice, and wins the
 * trophies of the ranks that the viewer has passed.
 */
export const updateRank =
  (next: Required<Rank>): Thunk =>
  async (dispatch, getState) => {
    const user = currentUser(getState());
    if (!user) return;
    const level = integer(next.rank);
    if (user.rank?.rank !== next.rank) {
      if (level > 1) dispatch(addRank({ rank: next.rank }));
      const from = user.lastRank?.rank ?? 0;
      for (const { r, trophy } of getState().pulse.ranks.rewards ?? []) {
        const isPassed = integer(r) >= from && integer(r) < level;
        if (isPassed && trophy) void dispatch(unlockRewards(integer(trophy)));
      }
    }
    dispatch(rankUpdated({ ...next, userId: user.userId }));
  };

/**
 * Wins the trophies of the ranks that the viewer has just passed. The trophy of the current rank
 * is won only if this rank unlocks something for the avatar.
 */
export const unlockRankTrophies = (): Thunk<void> => (dispatch, getState) => {
  const rank = ownRank(getState());
  const last = currentUser(getState())?.lastRank?.rank || rank;
  for (const { r, trophy, rewards = [] } of getState().pulse.ranks.rewards ?? []) {
    const isDue = r === rank ? rewards.some(({ t }) => t === 'avatar') : last <= r && r < rank;
    if (isDue && trophy) void dispatch(unlockRewards(trophy));
  }
};

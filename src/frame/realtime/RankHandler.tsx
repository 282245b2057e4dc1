import { currentUser } from '@/backend/user/currentUser';
import { isMinor } from '@/backend/user/isMinor';
import { updateRank } from '@/backend/user/userActions';
import type { Rank } from '@/backend/user/userRecord';
import { globalStore } from '@/core/store/globalStore';
import { useAppSelector } from '@/core/store/useAppSelector';
import { GET_RANK, ON_RANK_UPDATED } from './documents';
import { useLiveData, type LiveSource } from './useLiveData';

const LONGEST_WAIT = 30;

let failuresInARow = 0;

const rank: LiveSource<
  { RANKgetRank?: object | null },
  { onRankUpdated?: { rank?: Required<Rank> | null } | null }
> = {
  query: GET_RANK,
  subscription: ON_RANK_UPDATED,
  onAnswer: ({ RANKgetRank }) => !!RANKgetRank,
  onEvent: ({ onRankUpdated }) => {
    failuresInARow = 0;
    if (onRankUpdated?.rank) void globalStore.dispatch(updateRank(onRankUpdated.rank));
  },
  waitAfterFailure: () => 1000 * Math.min(failuresInARow++, LONGEST_WAIT),
};

/** Children have no ranks to be told of. */
const rankOfChild: typeof rank = { ...rank, onAnswer: () => false };

/** Hears of a new rank. */
export function RankHandler() {
  const isChild = useAppSelector((state) => isMinor(currentUser(state)));
  useLiveData(isChild ? rankOfChild : rank);
  return null;
}

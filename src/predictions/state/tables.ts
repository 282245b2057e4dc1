import { createSelector, weakMapMemoize } from 'reselect';

import { currentUser } from '@/backend/user/currentUser';
import { isFriend } from '@/backend/user/people';
import type { UserRecord } from '@/backend/user/userRecord';
import type { RootState } from '@/core/store/RootState';
import type { GroupPredictionRow, GroupPredictionTable, PredictionScore } from './records';
import { getPredictedCompetition, haveResults, withMarks } from './selectors';
import { compKey } from './slice';
import { correctCount, isComplete, pointsOf } from './slots';

export type FriendScoreRow = UserRecord & PredictionScore;

/** The viewer and all friends with a score, the best first. */
export const getFriendsPredictionsTable = createSelector(
  [({ predictions }: RootState) => predictions.scores, currentUser],
  (scores, user): FriendScoreRow[] =>
    Object.entries(user ? { ...user.friends, [user.userId]: user } : {})
      .filter(([userId]) => scores[userId])
      .map(([userId, record]) => ({ ...record, ...scores[userId] }))
      .sort((one, other) => (other.ordertotal ?? 0) - (one.ordertotal ?? 0)),
);

export const getTable = ({ group }: RootState, groupId: string): GroupPredictionTable | null =>
  group.predictionTables[groupId] ?? null;

/**
 * A group's highscore lists, for the season and for each competition. Each row also has the
 * member's user record, and how many places they have predicted right in the competition
 * (`correct`). In the season's list, `correct` is always 0.
 */
export const makeGetGroupPredictionTable = () =>
  createSelector(
    [getTable, currentUser, ({ palvoUsers }: RootState) => palvoUsers],
    (stored, user, others) => {
      if (!stored) return null;
      const recordOf = (userId: string) =>
        userId === user?.userId ? user : (others[userId] ?? user?.friends?.[userId]);
      const filled = (row: GroupPredictionRow) => ({
        ...row,
        ...recordOf(row.userId),
        correct: (row.result ?? []).filter((item) => Object.values(item)[0] === 1).length,
      });
      return Object.fromEntries(
        Object.entries(stored.table).map(([list, rows]) => [list, rows.map(filled)] as const),
      );
    },
  );

export interface PredictingFriend {
  friend: UserRecord;
  /** Missing until the service has marked the prediction. */
  score?: { correct: number; points: number };
}

/** While a friend's record and score are the same, this is the same object. */
const predictingFriend = weakMapMemoize(
  (friend: UserRecord, correct?: number, points = 0): PredictingFriend => ({
    friend,
    score: correct === undefined ? undefined : { correct, points },
  }),
);

/** Friends with a complete prediction, the best first. Friends without a score yet come last. */
export const getPredictingFriends = createSelector(
  [
    (state: RootState) => currentUser(state)?.friends,
    ({ predictions }: RootState, cid: number) => predictions.comps[compKey(cid)],
    getPredictedCompetition,
    haveResults,
  ],
  (friends = {}, byUser = {}, competition, isDecided) =>
    Object.entries(friends)
      .flatMap(([userId, friend]) => {
        const stored = isFriend(friend) && byUser[userId];
        if (!stored || !competition || !isComplete(stored, competition)) return [];
        if (!isDecided || !stored.result?.length) return predictingFriend(friend);
        const correct = correctCount(withMarks(stored, competition.entries));
        return predictingFriend(friend, correct, pointsOf(stored));
      })
      .sort((one, other) => (other.score?.correct ?? -1) - (one.score?.correct ?? -1)),
);

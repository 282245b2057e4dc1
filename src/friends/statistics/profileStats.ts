import { createSelector } from 'reselect';

import * as v from '@/core/shapes';
import type { RootState } from '@/core/store/RootState';
import { userPredictions } from '@/predictions/state/records';
import type { Person } from '../state/selectors';

const count = v.maybe(v.numeric);
const flag = v.pipe(
  v.unknown(),
  v.transform((value) => ['1', 'true'].includes(String(value))),
);

/** A field that can't be read counts as missing, and the others stay. */
const profileStats = v.object({
  userId: v.maybe(v.text),
  predictions: v.maybe(userPredictions),
  predictionVisible: v.optional(flag),
  favoriteThisYear: v.maybe(v.text),
  favoriteSong: v.maybe(v.string()),
  cards: count,
  voteClicks: count,
  trophies: count,
  groups: count,
  quiz: v.maybe(
    v.pipe(
      v.record(v.string(), count),
      v.check((quiz) => 'played' in quiz && 'won' in quiz),
    ),
  ),
});
export type ProfileStats = v.Infer<typeof profileStats>;

/**
 * A viewer's record with the stored statistics added. These may still be somebody else's, so
 * compare `userId` before you show them.
 */
export const getProfileStats = createSelector(
  [({ life }: RootState) => life.viewingUserProfile, (_: RootState, user: Person) => user],
  (stored, user): ProfileStats => v.read(profileStats, { ...user, ...stored }),
);

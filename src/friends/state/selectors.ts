import { weakMapMemoize } from 'reselect';

import { currentUser } from '@/backend/user/currentUser';
import { userData, type UserRecord } from '@/backend/user/userRecord';
import type { RootState } from '@/core/store/RootState';
import type { CachedProfile } from './palvoUsersSlice';

/** Anybody, in the shape of a friend's entry. */
export interface Person extends UserRecord {
  /** Stands in where there is no username. */
  name?: string;
  missing?: boolean;
  deleted?: boolean;
}

const fromCache = weakMapMemoize(({ friends, ...cached }: CachedProfile): Person => ({
  ...userData<object>(cached, cached),
  friends: friends && Object.fromEntries(friends.map((friend) => [friend.userId, friend])),
}));

/** The signed-in viewer or, by id, a friend or somebody who has been looked up, all in one shape. */
export function personOf(state: RootState, userId?: string): Person | null {
  const user = currentUser(state);
  if (!userId || userId === user?.userId) return user;
  const friend = user?.friends?.[userId];
  if (friend?.userId) return friend;
  const cached = state.palvoUsers[userId];
  return cached?.userId ? fromCache(cached) : null;
}

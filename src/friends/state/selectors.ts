import { weakMapMemoize } from 'reselect';

import { currentUser } from '@/backend/user/currentUser';
import { userData, type UserRecord } from '@/backend/user/userRecord';
import type { RootState } from '@/core/store/RootState';
import type { CachedProfile } from './palvoUsersSlice';

/** Anybody, in the shape of a friend. */
export interface Person extends UserRecord {
  /** Shown if there is no username. */
  name?: string;
  missing?: boolean;
  deleted?: boolean;
}

const fromCache = weakMapMemoize(({ friends, ...cached }: CachedProfile): Person => ({
  ...userData<object>(cached, cached),
  friends: friends && Object.fromEntries(friends.map((friend) => [friend.userId, friend])),
}));

/**
 * Returns a selector for the current user or, with an id, for a friend or anybody who was looked
 * up.
 */
const makeGetUserProfile = () => (state: RootState, userId?: string) => {
  const user = currentUser(state);
  if (!userId || userId === user?.userId) return user;
  return user?.friends?.[userId] ?? state.palvoUsers[userId] ?? null;
};

const lookUp = makeGetUserProfile();

/**
 * The signed-in viewer or, with an id, a friend or anybody who was looked up. All have the same
 * shape.
 */
export function personOf(state: RootState, userId = ''): Person | null {
  const found = lookUp(state, userId);
  if (!found?.userId) return null;
  const cached = state.palvoUsers[userId];
  return found === cached ? fromCache(cached) : (found as UserRecord);
}

import { weakMapMemoize } from 'reselect';

import { currentUser } from '@/backend/user/currentUser';
import { userData, type UserRecord } from '@/backend/user/userRecord';
import type { RootState } from '@/core/store/RootState';
import type { CachedProfile } from './palvoUsersSlice';

/** Any user: the viewer, a friend or a stranger. All have the same fields. */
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

/** The signed-in viewer or, with an id, a friend or a stranger whose profile was loaded. */
export function personOf(state: RootState, userId?: string): Person | null {
  const user = currentUser(state);
  const known = !userId || userId === user?.userId ? user : user?.friends?.[userId];
  if (known || !userId) return known?.userId ? known : null;
  const stranger = state.palvoUsers[userId];
  return stranger?.userId ? fromCache(stranger) : null;
}

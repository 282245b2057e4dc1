import type { RootState } from '@/core/store/RootState';
import type { UserRecord } from './userRecord';
import { globalStore } from '@/core/store/globalStore';

/** The record of the signed-in user. */
export const currentUser = ({ user }: Pick<RootState, 'user'>): UserRecord | null =>
  user?.users[user.currentUserId ?? ''] ?? null;

/** Empty if nobody is signed in. */
export const viewerId = (state: RootState): string => currentUser(state)?.userId ?? '';

/** The user whose token the calls use: the signed-in one, or the one who is signing in. */
export function storedUser(): Partial<UserRecord> {
  const state = globalStore.getState();
  return currentUser(state) ?? state.tmpUser.user;
}

/** The token for live events. `undefined` during lockdown, when nothing listens. */
export const liveToken = (state: RootState): string | undefined =>
  state.app.lockdown ? undefined : currentUser(state)?.accessToken;

import type { RootState } from '@/core/store/RootState';
import type { UserRecord } from './userRecord';
import { globalStore } from '@/core/store/globalStore';

/** The record of whoever is signed in. */
export const currentUser = ({ user }: Pick<RootState, 'user'>): UserRecord | null =>
  user?.users[user.currentUserId ?? ''] ?? null;

/** Empty while nobody is signed in. */
export const viewerId = (state: RootState): string => currentUser(state)?.userId ?? '';

/** Whose tokens the calls carry: the signed-in user, else the one who is signing in. */
export function storedUser(): Partial<UserRecord> {
  const state = globalStore.getState();
  return currentUser(state) ?? state.tmpUser.user;
}

/** The token that live updates listen with. During a lockdown nothing listens. */
export const liveToken = (state: RootState): string | undefined =>
  state.app.lockdown ? undefined : currentUser(state)?.accessToken;

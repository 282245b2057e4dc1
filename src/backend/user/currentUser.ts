import { createSelector } from 'reselect';

import type { RootState } from '@/core/store/RootState';
import type { UserRecord } from './userRecord';
import { globalStore } from '@/core/store/globalStore';

/** The name of the outbox with the viewer's changes of their own record. */
export const EDITS = 'userData';

type Source = Pick<RootState, 'user'> & Partial<Pick<RootState, 'unfinished'>>;

/** The record of the signed-in user as the services have confirmed it. */
export const confirmedUser = ({ user }: Pick<RootState, 'user'>): UserRecord | null =>
  user?.users[user.currentUserId ?? ''] ?? null;

/**
 * The record of the signed-in user. What they have changed counts at once, while it still waits for
 * the services.
 */
export const currentUser: (state: Source) => UserRecord | null = createSelector(
  [
    confirmedUser,
    ({ user, unfinished }: Source) => unfinished?.waiting[user?.currentUserId ?? '']?.[EDITS],
  ],
  (user, edits) => (user && edits?.length ? Object.assign({}, user, ...edits) : user),
);

/** Empty if nobody is signed in. */
export const viewerId = (state: RootState): string => confirmedUser(state)?.userId ?? '';

/** The user whose token the calls use: the signed-in one, or the one who is signing in. */
export function storedUser(): Partial<UserRecord> {
  const state = globalStore.getState();
  return confirmedUser(state) ?? state.tmpUser.user;
}

/**
 * The token for live events. `undefined` if nobody is signed in, and during lockdown, when nothing
 * listens.
 */
export const liveToken = (state: RootState): string | undefined =>
  state.app.lockdown ? undefined : confirmedUser(state)?.accessToken;

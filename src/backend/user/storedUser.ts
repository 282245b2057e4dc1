import { globalStore } from '@/core/store/globalStore';
import { currentUser } from './currentUser';
import type { UserRecord } from './userRecord';

/** Whose tokens the calls carry: the signed-in user, else the one who is signing in. */
export function storedUser(): Partial<UserRecord> {
  const state = globalStore.getState();
  return currentUser(state) ?? state.tmpUser.user;
}

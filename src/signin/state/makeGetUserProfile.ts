import { currentUser } from '@/backend/user/currentUser';
import type { RootState } from '@/core/store/RootState';

/** A selector of the current user or, by id, of a friend or of anybody else who has been looked up. */
export const makeGetUserProfile = () => (state: RootState, userId?: string) => {
  const user = currentUser(state);
  if (!userId || userId === user?.userId) return user;
  return user?.friends?.[userId] ?? state.palvoUsers[userId] ?? null;
};

import type { Unfollows } from '@/backend/user/userEvents';
import { action } from '@/core/store/actions';
import { reducerOf } from '@/core/store/reducerOf';

/** Users of the profile service that are no friends, by their id. */
export type PalvoUsersState = Record<string, Record<string, unknown>>;

export const palvoUserUnfollows = action<Unfollows>('palvoUser_unfollows');

export const palvoUsersReducer = reducerOf<PalvoUsersState>({});

declare module '@/core/store/RootState' {
  interface RootState {
    palvoUsers: PalvoUsersState;
  }
}

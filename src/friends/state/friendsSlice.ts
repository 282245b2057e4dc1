import { resetAll } from '@/core/store/actions';
import { reducerOf } from '@/core/store/reducerOf';

export interface FriendsState {
  searchResults: unknown[];
  fbFriends: unknown[];
  searching: boolean;
}

const initial: FriendsState = { searchResults: [], fbFriends: [], searching: false };

export const friendsReducer = reducerOf(initial).on(resetAll, () => initial);

declare module '@/core/store/RootState' {
  interface RootState {
    friends: FriendsState;
  }
}

import { RESET_ALL } from '@/core/store/actions';
import { reducerOf } from '@/core/store/reducerOf';

export interface FriendsState {
  searchResults: unknown[];
  fbFriends: unknown[];
  searching: boolean;
}

const initial: FriendsState = { searchResults: [], fbFriends: [], searching: false };

export const friendsReducer = reducerOf(initial, { [RESET_ALL]: () => initial });

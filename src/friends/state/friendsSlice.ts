/*
 * Keeps what the search for people has found and whether it still runs. `onSearch` starts it, and
 * a result list replaces the earlier one and ends it.
 */
import { userData, type UserRecord } from '@/backend/user/userRecord';
import { action, resetAll } from '@/core/store/actions';
import { reducerOf } from '@/core/store/reducerOf';
import type { Profile } from './people';

export interface FriendsState {
  searchResults: UserRecord[];
  searching: boolean;
}

export const onSearch = action('onSearch');
export const onSearchResult = action<Profile[]>('onSearchResult');
/**
 * An empty list also sets `searching` to false, so a failed search ends here too.
 */
export const resetSearch = () => onSearchResult([]);

const initial: FriendsState = { searchResults: [], searching: false };

export const friendsReducer = reducerOf(initial)
  .on(onSearch, (state) => (state.searching ? state : { ...state, searching: true }))
  .on(onSearchResult, (_, found) => ({
    searchResults: found.map((one) => userData({}, one)),
    searching: false,
  }))
  .on(resetAll, () => initial);

declare module '@/core/store/RootState' {
  interface RootState {
    friends: FriendsState;
  }
}

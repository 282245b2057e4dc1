import { reducerOf } from '../store/reducerOf';

/**
 * Nothing fills this slice any more. But devices have stored it, and without its reducer, the app
 * would take the stored slice for a damaged one.
 */
const initial = {
  articleList: [],
  articles: {},
  recapList: [],
  recaps: {},
  read: {},
  articlesFetchedTs: -1,
  recapsFetchedTs: -1,
  recapBtn: false,
};

export const newsReducer = reducerOf(initial);

declare module '@/core/store/RootState' {
  interface RootState {
    news: typeof initial;
  }
}

import { reducerOf } from '../store/reducerOf';

/** Nothing fills this slice any more. It stays because every device has it in its stored state. */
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

import { reducerOf } from '../store/reducerOf';

/** Nothing fills it any more, but it is in the stored state of every device. */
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

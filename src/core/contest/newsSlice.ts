import { reducerOf } from '../store/reducerOf';

/** Nothing fills it any more; it stands in the stored state of every device. */
export const newsReducer = reducerOf({
  articleList: [],
  articles: {},
  recapList: [],
  recaps: {},
  read: {},
  articlesFetchedTs: -1,
  recapsFetchedTs: -1,
  recapBtn: false,
});

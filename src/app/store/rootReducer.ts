import { combineReducers, type Reducer } from 'redux';

import { userReducer } from '@/backend/user/userSlice';
import { rezeduzi3Reducer } from '@/cards/state/slice';
import { noticeReducer } from '@/core/notices/noticeSlice';
import { friendsReducer } from '@/friends/state/friendsSlice';
import { palvoUsersReducer } from '@/friends/state/palvoUsersSlice';
import { groupReducer } from '@/groups/state/slice';
import { lineupReducer } from '@/lineup/state/lineupSlice';
import { resultsReducer } from '@/lineup/state/resultsSlice';
import { expertsChatReducer } from '@/livetv/state/expertsChatSlice';
import { lrChatReducer } from '@/livetv/state/lrChatSlice';
import { predictionsReducer } from '@/predictions/state/slice';
import { quizReducer } from '@/quiz/state/slice';
import { avatarReducer } from '@/rewards/state/avatarSlice';
import { pulseReducer } from '@/rewards/state/pulseSlice';
import { trophiesReducer } from '@/rewards/state/trophiesSlice';
import { tmpUserReducer } from '@/signin/state/slice';
import { votesReducer } from '@/voting/state/slice';
import type { Action } from '@/core/store/actions';
import { appReducer } from '@/core/contest/appSlice';
import { lifeReducer } from '@/core/life/lifeSlice';
import { localeReducer } from '@/core/texts/localeSlice';
import { newsReducer } from '@/core/contest/newsSlice';

const slices = {
  app: appReducer,
  user: userReducer,
  tmpUser: tmpUserReducer,
  avatar: avatarReducer,
  friends: friendsReducer,
  lineup: lineupReducer,
  results: resultsReducer,
  life: lifeReducer,
  votes: votesReducer,
  predictions: predictionsReducer,
  notice: noticeReducer,
  trophies: trophiesReducer,
  rezeduzi3: rezeduzi3Reducer,
  palvoUsers: palvoUsersReducer,
  news: newsReducer,
  locale: localeReducer,
  group: groupReducer,
  expertsChat: expertsChatReducer,
  lrChat: lrChatReducer,
  quiz: quizReducer,
  pulse: pulseReducer,
};

export type RootState = { [Slice in keyof typeof slices]: ReturnType<(typeof slices)[Slice]> };

export const rootReducer = combineReducers(slices) as unknown as Reducer<
  RootState,
  Action,
  Partial<RootState>
>;

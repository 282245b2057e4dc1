/*
 * Joins the reducers of all features into the one reducer of the store, and derives the type of
 * the whole state from the same object. An action goes to each slice's reducer, which sees only
 * its own part of the state.
 */
import { combineReducers, type Reducer } from 'redux';

import { userReducer } from '@/backend/userSlice';
import { rezeduzi3Reducer } from '@/cards/slice';
import { noticeReducer } from '@/frame/noticeSlice';
import { friendsReducer } from '@/friends/friendsSlice';
import { palvoUsersReducer } from '@/friends/palvoUsersSlice';
import { groupReducer } from '@/groups/slice';
import { lineupReducer } from '@/lineup/lineupSlice';
import { resultsReducer } from '@/lineup/resultsSlice';
import { expertsChatReducer } from '@/livetv/expertsChatSlice';
import { lrChatReducer } from '@/livetv/lrChatSlice';
import { predictionsReducer } from '@/predictions/slice';
import { quizReducer } from '@/quiz/slice';
import { avatarReducer } from '@/rewards/avatarSlice';
import { pulseReducer } from '@/rewards/pulseSlice';
import { trophiesReducer } from '@/rewards/trophiesSlice';
import { tmpUserReducer } from '@/signin/slice';
import { votesReducer } from '@/voting/slice';
import type { Action } from './actions';
import { appReducer } from './appSlice';
import { lifeReducer } from './lifeSlice';
import { localeReducer } from './localeSlice';
import { newsReducer } from './newsSlice';

/**
 * Each key is the slice's name in the state, so renaming one breaks the code that reads it.
 */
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

/**
 * The cast lets a store start with only some slices; `combineReducers` passes `undefined` to the
 * others, which then return their initial state. As it goes through `unknown`, the compiler
 * doesn't compare the two types.
 */
export const rootReducer = combineReducers(slices) as unknown as Reducer<
  RootState,
  Action,
  Partial<RootState>
>;

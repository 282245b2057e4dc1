import { unfinishedReducer } from '@/backend/unfinished/unfinishedSlice';
import { userReducer } from '@/backend/user/userSlice';
import { rezeduzi3Reducer } from '@/cards/state/slice';
import { appReducer } from '@/core/contest/appSlice';
import { newsReducer } from '@/core/contest/newsSlice';
import { seasonReducer } from '@/core/contest/seasonSlice';
import { lifeReducer } from '@/core/life/lifeSlice';
import { noticeReducer } from '@/core/notices/noticeSlice';
import type { Reducer } from '@/core/store/reducerOf';
import type { RootState } from '@/core/store/RootState';
import { localeReducer } from '@/core/texts/localeSlice';
import { feedReducer } from '@/feed/state/slice';
import { friendsReducer } from '@/friends/state/friendsSlice';
import { palvoUsersReducer } from '@/friends/state/palvoUsersSlice';
import { chatReducer } from '@/groups/state/chat/chatSlice';
import { returnedMessagesReducer } from '@/groups/state/chat/returnedMessages';
import { groupReducer } from '@/groups/state/slice';
import { lineupReducer } from '@/lineup/state/lineupSlice';
import { resultsReducer } from '@/lineup/state/resultsSlice';
import { expertsChatReducer } from '@/livetv/state/expertsChatSlice';
import { lrChatReducer } from '@/livetv/state/lrChatSlice';
import { predictionsReducer } from '@/predictions/state/slice';
import { quizReducer } from '@/quiz/state/slice';
import { avatarReducer } from '@/rewards/state/avatar/avatarSlice';
import { pulseReducer } from '@/rewards/state/pulseSlice';
import { trophiesReducer } from '@/rewards/state/trophiesSlice';
import { tmpUserReducer } from '@/signin/state/slice';
import { votesReducer } from '@/voting/state/slice';

/** The compiler reports a slice without a reducer, and a reducer without a slice. */
export const slices: { [Slice in keyof RootState]: Reducer<RootState[Slice]> } = {
  app: appReducer,
  season: seasonReducer,
  user: userReducer,
  unfinished: unfinishedReducer,
  tmpUser: tmpUserReducer,
  avatar: avatarReducer,
  feed: feedReducer,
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
  chat: chatReducer,
  returnedMessages: returnedMessagesReducer,
  expertsChat: expertsChatReducer,
  lrChat: lrChatReducer,
  quiz: quizReducer,
  pulse: pulseReducer,
};

import { authContext } from '@/backend/graphql/authContext';
import { sendOperation } from '@/backend/graphql/sendOperation';
import { forViewer } from '@/backend/user/forViewer';
import { addLikeCount } from '@/backend/user/userEvents';
import type { UserRecord } from '@/backend/user/userRecord';
import * as v from '@/core/shapes';
import { checkForAchievements } from '@/rewards/state/achievements';
import {
  CREATE_GLOBAL_POST_LIKE,
  CREATE_POLL_ANSWER,
  CREATE_USER_POST_LIKE,
} from './feedDocuments';
import { getGlobalFeed } from './feedActions';
import type { FeedPost } from './posts';
import { pollAnswered, pollAnswerRefused, reacted, reactionFailed } from './slice';

/** The page that shows a post. */
export type PostPlace = 'start' | 'artist' | 'host';

const MANY_LIKES = 100;
const MOST_COUNTED = 2000;

/**
 * What a reaction brings the viewer. `isCounted` tells whether it raises `liked_counter`, the
 * number of their reactions. `events` may win them trophies.
 */
export function worthOf(post: FeedPost, user: UserRecord, place: PostPlace) {
  // Without a counter, the reaction isn't counted: every comparison with `NaN` is false.
  const before = typeof user.liked_counter === 'number' ? user.liked_counter : NaN;
  const isOthers = post.userId !== user.userId;
  const isHost = place === 'host';
  const events = [
    isOthers && post.type === (isHost ? 'PROFILE' : 'ARTIST') && 'like_artistpost',
    isOthers && post.kind === 'user' && 'like_friendpost',
    (isHost ? before + 1 === MANY_LIKES : before >= MANY_LIKES) && '100_likes',
  ];
  return {
    isCounted: before < (isHost ? Infinity : MOST_COUNTED),
    events: events.filter((event) => event !== false),
  };
}

/**
 * Shows a reaction at once, and sends it. If that fails, the viewer isn't told, but the reaction
 * disappears when the post is next loaded.
 */
export const sendAddLike = (post: FeedPost, code: number, place: PostPlace) =>
  forViewer(async (dispatch, getState, user) => {
    const { key, id } = post;
    if (key in getState().feed.reactions) return;
    dispatch(reacted({ key, code }));
    const { isCounted, events } = worthOf(post, user, place);
    if (isCounted) dispatch(addLikeCount(user));
    for (const event of events) void dispatch(checkForAchievements({}, event));

    const [document, named] =
      post.kind === 'global'
        ? [CREATE_GLOBAL_POST_LIKE, { globalPostLikePostId: id }]
        : [CREATE_USER_POST_LIKE, { userPostLikePostId: id }];
    const input = { ...named, reaction: code, userId: user.userId };
    await sendOperation(document, { input }, authContext(user)).catch(() =>
      dispatch(reactionFailed(key)),
    );
  });

const answerTaken = v.object({ FEEDcreatePollAnswer: v.object({}) });

/**
 * Shows the viewer's answer to a poll at once. If the service doesn't accept the answer, this reads
 * the feed anew, because the viewer may have answered on another device.
 */
export const answerPoll = (pollId: string, answer: number) =>
  forViewer(async (dispatch, getState, user) => {
    if (Object.hasOwn(getState().feed.answers, pollId)) return true;
    dispatch(pollAnswered({ pollId, answer }));
    const input = { pollId, userId: user.userId, answer };
    try {
      await sendOperation(CREATE_POLL_ANSWER, { input }, authContext(user), answerTaken);
      return true;
    } catch {
      dispatch(pollAnswerRefused(pollId));
      void dispatch(getGlobalFeed());
      return false;
    }
  });

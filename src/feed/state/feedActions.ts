import { authContext } from '@/backend/graphql/authContext';
import { createClient } from '@/backend/graphql/createClient';
import { currentUser } from '@/backend/user/currentUser';
import { unfollows, type Unfollows } from '@/backend/user/userEvents';
import type { UserRecord } from '@/backend/user/userRecord';
import { setProgressStep } from '@/core/life/lifeActions';
import * as v from '@/core/shapes';
import type { Thunk } from '@/core/store/actions';
import { globalStore } from '@/core/store/globalStore';
import { palvoUserUnfollows } from '@/friends/state/palvoUsersSlice';
import { getMember } from '@/groups/state/groupActions';
import {
  CREATE_FRIENDS,
  CREATE_USER_FEED,
  GET_GLOBAL_FEED,
  GET_USER_FEED,
  GET_USER_UNFOLLOW,
} from './feedDocuments';

type UserFeed = { FEEDgetUserFeed: object | null };

/** How the service says, at times, that a user has no feed yet. */
const NO_FEED = 'FEEDgetUserFeed/id';

/** The user's client; a token that was renewed meanwhile would take it from everybody else. */
async function clientOf(user: UserRecord) {
  const now = currentUser(globalStore.getState());
  const holder = now?.userId === user.userId ? now : user;
  const client = await createClient(holder.accessToken ?? '');
  return { client, context: authContext(holder) };
}

/** Makes the feed of a user who has none, and tells the service whose posts belong there. */
export async function initFeed(user: UserRecord): Promise<void> {
  const friends: unknown = user.friends;
  try {
    const { client, context } = await clientOf(user);
    const created = [client.mutate(CREATE_USER_FEED, {}, context)];
    if (Array.isArray(friends) && friends.length) {
      const input = { friends: friends.map(({ userId }) => userId) };
      created.push(client.mutate(CREATE_FRIENDS, { input }, context));
    }
    await Promise.all(created);
    globalStore.dispatch(setProgressStep(6));
  } catch {
    // The next sign-in tries again.
  }
}

/** Reads both feeds ahead of the screen that shows them. */
export async function prefetchFeed(user: UserRecord): Promise<[UserFeed, unknown] | null | void> {
  try {
    const { client, context } = await clientOf(user);
    const programs = user.feedFilter ? JSON.stringify(user.feedFilter) : null;
    const feeds = Promise.all([
      client.query(GET_USER_FEED, {}, context, v.unread<UserFeed>()),
      client.query(GET_GLOBAL_FEED, { programs }, context),
    ]);
    globalStore.dispatch(getMember()).catch(() => {});
    const answers = await feeds;
    if (!answers[0].FEEDgetUserFeed) await initFeed(user);
    return answers;
  } catch (failure) {
    return String(failure).includes(NO_FEED) ? initFeed(user) : null;
  }
}

/** Reads whose posts the user doesn't want to see. */
export const getUserUnfollows =
  (userId: string): Thunk<Promise<object | null>> =>
  async (dispatch, getState) => {
    const user = currentUser(getState());
    if (!user) return null;
    const isNear = userId === user.userId || userId in (user.friends ?? {});
    try {
      const { client, context } = await clientOf(user);
      const answer = await client.query(
        GET_USER_UNFOLLOW,
        {},
        context,
        v.unread<{ FEEDgetUserUnfollow: Unfollows | null }>(),
      );
      const received = isNear ? unfollows : palvoUserUnfollows;
      dispatch(received(answer.FEEDgetUserUnfollow ?? {}));
      return answer;
    } catch {
      return null;
    }
  };

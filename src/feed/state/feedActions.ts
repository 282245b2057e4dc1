import { authContext } from '@/backend/graphql/authContext';
import { sendOperation } from '@/backend/graphql/sendOperation';
import { changeBegun, changeConfirmed } from '@/backend/unfinished/unfinishedSlice';
import { currentUser } from '@/backend/user/currentUser';
import { forViewer } from '@/backend/user/forViewer';
import type { UserRecord } from '@/backend/user/userRecord';
import { isFriend } from '@/backend/user/people';
import { setProgressStep } from '@/core/life/lifeActions';
import { createTries, PATIENT_PACE } from '@/core/life/tries';
import { globalStore } from '@/core/store/globalStore';
import { meaningOf } from '@/core/values/failures';
import { getFriends } from '@/friends/state/getFriends';
import { getMember } from '@/groups/state/groupActions';
import {
  CREATE_FRIENDS,
  CREATE_USER_FEED,
  GET_GLOBAL_FEED,
  GET_USER_FEED,
  LIST_ALL_ARTIST_POSTS,
} from './feedDocuments';
import { globalFeed, senderFeed, userFeed } from './posts';
import { programsOf } from './selectors';
import { listArrived, sequenceNumber } from './slice';

/** How the service sometimes says that a user has no feed yet. */
const NO_FEED = 'FEEDgetUserFeed/id';

/*
 * The next three functions each read a list of posts. If that fails, the stored list stays as it
 * was, and the viewer isn't told.
 */

/** Resolves with whether the viewer has a feed, or with `undefined` if the service doesn't say. */
export const getUserFeed = () =>
  forViewer(async (dispatch, _, user) => {
    const askedAt = sequenceNumber();
    const feed = await sendOperation(GET_USER_FEED, {}, authContext(user), userFeed).then(
      (answer) => answer.FEEDgetUserFeed ?? null,
      (failure) => (String(failure).includes(NO_FEED) ? null : undefined),
    );
    if (feed === undefined) return undefined;
    dispatch(
      listArrived({
        viewerId: user.userId,
        name: 'user',
        posts: feed?.posts?.items ?? [],
        askedAt,
      }),
    );
    return feed !== null;
  });

export const getGlobalFeed = () =>
  forViewer(async (dispatch, getState, user) => {
    const [askedAt, programs] = [sequenceNumber(), programsOf(getState())];
    const asking = sendOperation(GET_GLOBAL_FEED, { programs }, authContext(user), globalFeed);
    const answer = await asking.catch(() => null);
    const posts = answer?.FEEDlistGlobalPosts?.items ?? [];
    if (answer)
      dispatch(listArrived({ viewerId: user.userId, name: `global ${programs}`, posts, askedAt }));
  });

/** The posts of an artist or a host. */
export const getSenderPosts = (userId: string, limit?: number) =>
  forViewer(async (dispatch, _, user) => {
    const askedAt = sequenceNumber();
    const variables = { userId, limit };
    const asking = sendOperation(LIST_ALL_ARTIST_POSTS, variables, authContext(user), senderFeed);
    const answer = await asking.catch(() => null);
    const posts = answer?.FEEDlistAllArtistPosts?.items ?? [];
    if (answer)
      dispatch(listArrived({ viewerId: user.userId, name: `sender ${userId}`, posts, askedAt }));
  });

/**
 * The name of an unfinished change that the device remembers: the viewer has a new feed, but the
 * service doesn't know yet whose posts belong in it.
 */
const NEW_FEED = 'feed without friends';
/** The viewers for whom `tellFriends` is running. */
const telling = new Set<string>();

/** Reads the viewer's friends, and tells the service that their posts belong in the new feed. */
const tellFriends = forViewer(async (dispatch, getState, user) => {
  const tell = async () => {
    if (!(await dispatch(getFriends(user, true, true)))) return false;
    const viewer = currentUser(getState()) ?? user;
    const friends = Object.values(viewer.friends ?? {}).filter(isFriend);
    const input = { friends: friends.map(({ userId }) => userId) };
    if (friends.length) await sendOperation(CREATE_FRIENDS, { input }, authContext(viewer));
    return true;
  };
  const { userId } = user;
  if (telling.has(userId)) return;
  telling.add(userId);
  try {
    // Only the device on which the viewer signed in last may read the friends. On any other one,
    // the tries may never succeed, so they get ever rarer.
    for (const tries = createTries(PATIENT_PACE); ; await tries.rest()) {
      const isDone = await tell().catch((failure) => meaningOf(failure) === 'no');
      if (isDone) return void dispatch(changeConfirmed({ userId, name: NEW_FEED }));
      // `getState` throws if the viewer has signed out, which ends the loop.
      getState();
    }
  } finally {
    telling.delete(userId);
  }
});

/** Creates the feed of a user who has none. */
export async function initFeed(user: UserRecord): Promise<void> {
  // Take the token from the store: if the tokens were renewed meanwhile, `user` has an old one.
  const context = authContext(currentUser(globalStore.getState()) ?? user);
  try {
    await sendOperation(CREATE_USER_FEED, {}, context);
  } catch {
    // The login at the app's next start tries again.
    return;
  }
  globalStore.dispatch(changeBegun({ userId: user.userId, name: NEW_FEED }, null));
  globalStore.dispatch(setProgressStep(6));
  void globalStore.dispatch(tellFriends);
}

/** After a login, loads the feeds and the viewer's groups for the start page. */
export async function prefetchFeed(user: UserRecord): Promise<void> {
  const feeds = Promise.all([
    globalStore.dispatch(getUserFeed()),
    globalStore.dispatch(getGlobalFeed()),
  ]);
  globalStore.dispatch(getMember()).catch(() => {});
  const [hasFeed] = await feeds;
  const isStillHere = globalStore.getState().user.currentUserId === user.userId;
  if (!isStillHere) return;
  if (hasFeed === false) await initFeed(user);
  // The feed was created earlier, but the service doesn't know the viewer's friends yet.
  else if (globalStore.getState().unfinished.begun[user.userId]?.[NEW_FEED])
    void globalStore.dispatch(tellFriends);
}

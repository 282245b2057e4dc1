/*
 * Loads the feeds and watch parties when the start page opens, and again when something they
 * depend on changes. Subscriptions then add and remove single posts in the store, where the page
 * reads them. A separate effect tells the service when the viewer comes and goes. Nothing is
 * returned: all results pass through the store.
 */
import { useEffect } from 'react';

import { authContext } from '@/backend/graphql/authContext';
import { sendOperation } from '@/backend/graphql/sendOperation';
import { useSubscription } from '@/backend/graphql/useSubscription';
import { currentUser } from '@/backend/user/currentUser';
import { forViewer } from '@/backend/user/forViewer';
import { viewerIsMinor } from '@/backend/user/isMinor';
import { askOutsideRush } from '@/core/contest/askOutsideRush';
import { hideLoader } from '@/core/life/lifeActions';
import { useReconnections } from '@/core/life/reconnections';
import * as v from '@/core/shapes';
import { globalStore } from '@/core/store/globalStore';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { getCurrentWatchParties } from '@/groups/state/parties/partyActions';
import { getGlobalFeed, getUserFeed } from '../state/feedActions';
import {
  CONNECT,
  DISCONNECT,
  ON_CREATE_GLOBAL_POST,
  ON_CREATE_USER_FEED_POST,
  ON_DELETE_GLOBAL_POST,
} from '../state/feedDocuments';
import { globalPost, postKey, userFeedPost } from '../state/posts';
import { programsOf, startPagePosts } from '../state/selectors';
import { postAnnounced, postDeleted } from '../state/slice';

/**
 * These shapes describe whole events, so each key must be the name of the field that its
 * subscription asks for.
 */
const created = v.object({ onCreateGlobalPost: globalPost });
const deleted = v.object({ onDeleteGlobalPost: v.object({ id: v.text }) });
const shared = v.object({ onCreateUserFeedPost: userFeedPost });

/**
 * Makes a request for this page. Right after a planned change, it may wait a little (see
 * `askOutsideRush`).
 */
const ask = (call: () => unknown) =>
  askOutsideRush(call, !startPagePosts(globalStore.getState()).length);

const tellPresence = (document: string, userId?: string) =>
  forViewer(async (_dispatch, _getState, user) => {
    // The thunk may run after another user has signed in. Comparing ids keeps a farewell meant for
    // the former user from being sent with the new user's credentials. A failed request is
    // ignored, as nothing on the page depends on it.
    if (user.userId === userId)
      await sendOperation(document, {}, authContext(user)).catch(() => {});
  });

/** While the start page is open, keeps its posts up to date. */
export function useLiveFeed(): void {
  const dispatch = useDispatch();
  const feedReloads = useReconnections('graphql');
  const partyReloads = useReconnections('groups');
  const userId = useAppSelector((state) => currentUser(state)?.userId);
  const programs = useAppSelector(programsOf);
  const showsUsers = useAppSelector((state) => !!currentUser(state)?.userPostsVisible);
  // The services hide friends and groups from a child until the guardian has agreed. Then `isChild`
  // changes, and the effects below ask the services again.
  const isChild = useAppSelector(viewerIsMinor);

  // `ask` returns a function that calls the request off, and React runs it as the effect's
  // cleanup. `programs` and `feedReloads` aren't used in the call: they are listed so that a
  // change in either loads the feed again.
  useEffect(() => ask(() => dispatch(getGlobalFeed())), [dispatch, programs, feedReloads]);
  useEffect(() => ask(() => dispatch(getUserFeed())), [dispatch, showsUsers, isChild, feedReloads]);
  useEffect(() => {
    dispatch(hideLoader());
    let isTold = false;
    // The flag is set when the request is really made, which may be a while after the effect has
    // run.
    const callOff = ask(() => {
      isTold = true;
      void dispatch(tellPresence(CONNECT, userId));
    });
    // First a waiting CONNECT is called off, so that it can't follow the farewell. If it was never
    // sent, there is no DISCONNECT either.
    return () => {
      callOff();
      if (isTold) void dispatch(tellPresence(DISCONNECT, userId));
    };
  }, [dispatch, userId]);
  useEffect(
    () => ask(() => dispatch(getCurrentWatchParties())),
    [dispatch, userId, isChild, partyReloads],
  );

  useSubscription(
    ON_CREATE_GLOBAL_POST,
    {},
    {
      // An event brings one post, which goes straight to the store. `back` fetches the feed as a
      // whole, which covers posts that no event has brought.
      next: (event) => dispatch(postAnnounced(event.onCreateGlobalPost)),
      back: () => void dispatch(getGlobalFeed()),
    },
    created,
  );
  // The event has a bare id, while the store knows posts by key. `postKey` with 'global' makes
  // that key, so a friend's post with the same id isn't meant.
  useSubscription(
    ON_DELETE_GLOBAL_POST,
    {},
    { next: (event) => dispatch(postDeleted(postKey('global', event.onDeleteGlobalPost.id))) },
    deleted,
  );
  // The variables are null while the viewer has friends' posts turned off, and hold the viewer's
  // id otherwise. `showsUsers` is also among the dependencies of the user feed's effect, so
  // turning them on loads the earlier posts as well.
  useSubscription(
    ON_CREATE_USER_FEED_POST,
    showsUsers ? { userId } : null,
    {
      next: (event) => dispatch(postAnnounced(event.onCreateUserFeedPost)),
      back: () => void dispatch(getUserFeed()),
    },
    shared,
  );
}

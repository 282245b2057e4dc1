import { useEffect } from 'react';

import { authContext } from '@/backend/graphql/authContext';
import { sendOperation } from '@/backend/graphql/sendOperation';
import { useSubscription } from '@/backend/graphql/useSubscription';
import { currentUser } from '@/backend/user/currentUser';
import { forViewer } from '@/backend/user/forViewer';
import { viewerIsMinor } from '@/backend/user/isMinor';
import { hideLoader } from '@/core/life/lifeActions';
import { useReconnections } from '@/core/life/reconnections';
import * as v from '@/core/shapes';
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
import { programsOf } from '../state/selectors';
import { postAnnounced, postDeleted } from '../state/slice';

const created = v.object({ onCreateGlobalPost: globalPost });
const deleted = v.object({ onDeleteGlobalPost: v.object({ id: v.text }) });
const shared = v.object({ onCreateUserFeedPost: userFeedPost });

const tellPresence = (document: string, userId?: string) =>
  forViewer(async (_dispatch, _getState, user) => {
    if (user.userId === userId)
      await sendOperation(document, {}, authContext(user)).catch(() => {});
  });

/** Keeps both feeds up to date while the start page is open. */
export function useLiveFeed(): void {
  const dispatch = useDispatch();
  const reconnections = useReconnections();
  const userId = useAppSelector((state) => currentUser(state)?.userId);
  const programs = useAppSelector(programsOf);
  const showsUsers = useAppSelector((state) => !!currentUser(state)?.userPostsVisible);
  // The services hide friends and groups from a child until the guardian has agreed.
  const isChild = useAppSelector(viewerIsMinor);

  useEffect(() => void dispatch(getGlobalFeed()), [dispatch, programs, reconnections]);
  useEffect(() => void dispatch(getUserFeed()), [dispatch, showsUsers, isChild, reconnections]);
  useEffect(() => {
    dispatch(hideLoader());
    void dispatch(tellPresence(CONNECT, userId));
    return () => void dispatch(tellPresence(DISCONNECT, userId));
  }, [dispatch, userId]);
  useEffect(
    () => void dispatch(getCurrentWatchParties()),
    [dispatch, userId, isChild, reconnections],
  );

  useSubscription(
    ON_CREATE_GLOBAL_POST,
    {},
    {
      next: (event) => dispatch(postAnnounced(event.onCreateGlobalPost)),
      back: () => void dispatch(getGlobalFeed()),
    },
    created,
  );
  useSubscription(
    ON_DELETE_GLOBAL_POST,
    {},
    { next: (event) => dispatch(postDeleted(postKey('global', event.onDeleteGlobalPost.id))) },
    deleted,
  );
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

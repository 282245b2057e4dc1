import { authContext } from '@/backend/graphql/authContext';
import { sendOperation } from '@/backend/graphql/sendOperation';
import { currentUser } from '@/backend/user/currentUser';
import { unfollows, type Unfollows } from '@/backend/user/userEvents';
import type { UserRecord } from '@/backend/user/userRecord';
import * as v from '@/core/shapes';
import type { Thunk } from '@/core/store/actions';
import { CREATE_USER_UNFOLLOW, DELETE_USER_UNFOLLOW } from './feedDocuments';

/** One id goes in, the whole list comes back. */
const send = (mutation: string, id: number, user: UserRecord) =>
  sendOperation(
    mutation,
    { input: { ids: String(id) } },
    authContext(user),
    v.unread<Record<string, Unfollows | null>>(),
  ).catch(() => null);

const hasIds = (list?: Unfollows | null) => !!list?.ids && list.ids !== 'null';

/** Sees the posts of an artist or a host again. A failure changes nothing. */
export const followArtist =
  (id: number): Thunk =>
  async (dispatch, getState) => {
    const user = currentUser(getState());
    const answer = user && (await send(DELETE_USER_UNFOLLOW, id, user));
    if (!answer) return;
    const list = answer.FEEDdeleteUserUnfollow;
    // Without the last one there may be no list at all.
    dispatch(unfollows(list && hasIds(list) ? list : { ...list, ids: '[]' }));
  };

export const unFollowArtist =
  (id: number): Thunk =>
  async (dispatch, getState) => {
    const user = currentUser(getState());
    const list = user && (await send(CREATE_USER_UNFOLLOW, id, user))?.FEEDcreateUserUnfollow;
    if (list && hasIds(list)) dispatch(unfollows(list));
  };

import { authContext } from '@/backend/graphql/authContext';
import { sendOperation, type Variables } from '@/backend/graphql/sendOperation';
import { forViewer } from '@/backend/user/forViewer';
import { withoutStale } from '@/backend/user/withoutStale';
import { unfollows } from '@/backend/user/userEvents';
import type { UserRecord } from '@/backend/user/userRecord';
import * as v from '@/core/shapes';
import { palvoUserUnfollows } from '@/friends/state/palvoUsersSlice';
import { CREATE_USER_UNFOLLOW, DELETE_USER_UNFOLLOW, GET_USER_UNFOLLOW } from './feedDocuments';

const listByField = v.record(
  v.string(),
  v.nullable(v.object({ userId: v.maybe(v.text), ids: v.maybe(v.string()) })),
);

const send = (document: string, variables: Variables, user: UserRecord) =>
  sendOperation(document, variables, authContext(user), listByField).catch(() => null);

/** `ids` is a single id in the call, and the whole list in the answer. */
const naming = (id: number) => ({ input: { ids: id } });

const hasIds = (list?: { ids?: string } | null) => !!list?.ids && list.ids !== 'null';

/**
 * Reads the ids of the artists and hosts whose posts the viewer has hidden. Always pass the
 * viewer's own id, because the service sends nobody else's list.
 */
export const getUserUnfollows = (userId: string) =>
  forViewer(async (dispatch, _, user) => {
    // `isNear` is always true today. If the service ever sends a stranger's list, that belongs in
    // `palvoUsers`.
    const isNear = userId === user.userId || userId in (user.friends ?? {});
    const asked = send(GET_USER_UNFOLLOW, {}, user).then((answer) => ({ unfollows: answer }));
    const { unfollows: answer } = await withoutStale(asked);
    const received = isNear ? unfollows : palvoUserUnfollows;
    if (answer) dispatch(received(answer.FEEDgetUserUnfollow ?? {}));
    return answer;
  });

/** Shows the hidden posts of an artist or a host again. Resolves with false if that fails. */
export const followArtist = (id: number) =>
  forViewer(async (dispatch, _, user) => {
    const answer = await send(DELETE_USER_UNFOLLOW, naming(id), user);
    if (!answer) return false;
    const list = answer.FEEDdeleteUserUnfollow;
    // If nobody's posts are hidden any more, the answer may lack the list of ids.
    dispatch(unfollows(list && hasIds(list) ? list : { ...list, ids: '[]' }));
    return true;
  });

/** Hides the posts of an artist or a host. */
export const unFollowArtist = (id: number) =>
  forViewer(async (dispatch, _, user) => {
    const answer = await send(CREATE_USER_UNFOLLOW, naming(id), user);
    const list = answer?.FEEDcreateUserUnfollow;
    if (list && hasIds(list)) dispatch(unfollows(list));
    else if (answer) await dispatch(getUserUnfollows(user.userId));
    return !!answer;
  });

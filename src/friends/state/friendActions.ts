import { submitAddFriend, submitHandleFriendRequest } from '@/backend/accounts/profileClient';
import { forViewer } from '@/backend/user/forViewer';
import { removeFriend } from '@/backend/user/userEvents';
import type { UserRecord } from '@/backend/user/userRecord';
import type { Action, Thunk } from '@/core/store/actions';
import { getFriends, outdateRefreshes } from './getFriends';

/**
 * Resolves with whether the service accepted it. In both cases the friends are fetched again,
 * without waiting for that.
 */
function operation(
  submit: (user: UserRecord) => Promise<unknown>,
  whenAgreed?: Action,
): Thunk<Promise<boolean>> {
  const run = forViewer(async (dispatch, _getState, user) => {
    const isAgreed = await submit(user).then(
      () => true,
      () => false,
    );
    if (isAgreed && whenAgreed) dispatch(whenAgreed);
    if (isAgreed) dispatch(outdateRefreshes);
    void dispatch(getFriends(user, true));
    return isAgreed;
  });
  return async (dispatch) => !!(await dispatch(run));
}

export const addFriend = ({ userId }: { userId: string }) =>
  operation((user) => submitAddFriend({ userId }, user));

export const acceptFriendRequest = (userId: string) =>
  operation((user) => submitHandleFriendRequest('accept', userId, user));

/** Ends a friendship, withdraws a request, or declines one. */
export const deleteFriendRequest = (userId: string) =>
  operation((user) => submitHandleFriendRequest('delete', userId, user), removeFriend(userId));

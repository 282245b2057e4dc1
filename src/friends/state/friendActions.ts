import { submitAddFriend, submitHandleFriendRequest } from '@/backend/accounts/profileClient';
import { currentUser } from '@/backend/user/currentUser';
import { forViewer } from '@/backend/user/forViewer';
import { removeFriend } from '@/backend/user/userEvents';
import type { UserRecord } from '@/backend/user/userRecord';
import { isUnderWay, underWay } from '@/core/life/underWay';
import { notDone, notSaved } from '@/core/notices/notSaved';
import type { Action, Thunk } from '@/core/store/actions';
import type { RootState } from '@/core/store/RootState';
import { textsOf } from '@/core/texts/texts';
import { getFriends, outdateRefreshes } from './getFriends';
import { personOf } from './selectors';

const notChanged = (username?: string | null) =>
  username
    ? notDone(
        textsOf('messages.notices')(
          'same_friendship',
          'Din vänskap med {{username}} kunde inte ändras. Försök igen.',
          { username },
        ),
      )
    : notSaved();

interface Operation {
  userId: string;
  submit: (user: UserRecord) => Promise<unknown>;
  /** The friendship is in one of these states once the change is made. */
  leadsTo: (string | undefined)[];
  whenAgreed?: Action;
}

/**
 * Changes a friendship, and reads the list of friends again. If the call fails, the list tells
 * whether the change was made all the same. If it wasn't, or the list can't be read either, the
 * viewer gets a notice, and this resolves with false.
 */
function operation({ userId, submit, leadsTo, whenAgreed }: Operation): Thunk<Promise<boolean>> {
  const run = forViewer(async (dispatch, getState, user) => {
    const isAgreed = await submit(user).then(
      () => true,
      () => false,
    );
    if (isAgreed && whenAgreed) dispatch(whenAgreed);
    if (isAgreed) dispatch(outdateRefreshes);
    const reading = dispatch(getFriends(user, true));
    if (isAgreed) return true;
    const isRead = await reading;
    if (isRead && leadsTo.includes(currentUser(getState())?.friends?.[userId]?.state)) return true;
    dispatch(notChanged(personOf(getState(), userId)?.username));
    return false;
  });
  return async (dispatch) => !!(await dispatch(run));
}

export const addFriend = ({ userId }: { userId: string }) =>
  operation({
    userId,
    submit: (user) => submitAddFriend({ userId }, user),
    leadsTo: ['REQUEST_SENT', 'FRIENDS'],
  });

const acceptanceOf = (userId: string) => `accepting ${userId}`;
const endOf = (userId: string) => `parting from ${userId}`;

/** Whether `acceptFriendRequest` or `deleteFriendRequest` is under way for somebody. */
export const isFriendshipChanging = (state: RootState, userId: string): boolean =>
  [acceptanceOf(userId), endOf(userId)].some((name) => isUnderWay(state, name));

export const acceptFriendRequest = (userId: string) =>
  underWay(
    [acceptanceOf(userId)],
    operation({
      userId,
      submit: (user) => submitHandleFriendRequest('accept', userId, user),
      leadsTo: ['FRIENDS'],
    }),
  );

/** Ends a friendship, withdraws a request, or declines one. */
export const deleteFriendRequest = (userId: string) =>
  underWay(
    [endOf(userId)],
    operation({
      userId,
      submit: (user) => submitHandleFriendRequest('delete', userId, user),
      leadsTo: [undefined],
      whenAgreed: removeFriend(userId),
    }),
  );

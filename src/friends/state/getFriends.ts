import { requestFriends } from '@/backend/accounts/profileClient';
import { tellOnce } from '@/backend/errorCheck';
import { requestFriendsDetails } from '@/backend/http/requests';
import { currentUser } from '@/backend/user/currentUser';
import { forViewer } from '@/backend/user/forViewer';
import { friendsReceived, removeFriend } from '@/backend/user/userEvents';
import type { UserRecord } from '@/backend/user/userRecord';
import { setTimer } from '@/core/life/lifeActions';
import { addNewFriendRequestNotification } from '@/core/notices/notices';
import * as v from '@/core/shapes';
import type { Thunk } from '@/core/store/actions';
import { textsOf } from '@/core/texts/texts';
import { failureCode } from '@/core/values/failures';
import { createTurns } from '@/core/values/lateAnswers';
import { checkForAchievements } from '@/rewards/state/achievements';
import { completed, details, people, type Profile } from './people';

const friendsAnswer = v.object({ friends: people });

/** Adds to profiles what the contest knows about them. Resolves with `undefined` if that fails. */
export const getFriendsDetails = (profiles: Profile[]) =>
  forViewer(async (dispatch, getState) => {
    if (!profiles.length) return [];
    const asked = { udid: getState().app.deviceID, ids: profiles.map(({ userId }) => userId) };
    try {
      const rows = (await requestFriendsDetails(asked, v.nullable(v.listOf(details)))) ?? [];
      const rowOf = new Map(rows.map((row) => [row.userId, row]));
      return profiles.map((profile) => completed(profile, rowOf.get(profile.userId)));
    } catch (failure) {
      if (failureCode(failure) !== 'UDID_MISMATCH') return undefined;
      await dispatch(tellOnce([failure, 'friendsActions', 'getFriendsDetails']));
      return undefined;
    }
  });

/** Several refreshes may overlap, and an older answer must not replace a newer one. */
const turns = createTurns();

/**
 * Call it when the viewer's friends have changed at the service: answers that are still on their
 * way are out of date then.
 */
export const outdateRefreshes: Thunk<void> = () => turns.outdate();

const askersIn = (entries: Pick<UserRecord, 'userId' | 'state'>[]) =>
  entries.filter(({ state }) => state === 'REQUEST_RECEIVED').map(({ userId }) => userId);

const isAsked = ({ state }: { state?: string } = {}) => state === 'REQUEST_SENT';

/**
 * Call it when the list of friends opens. While a friend request of the viewer has no answer, it
 * always fetches the list, and otherwise at most once in five minutes.
 */
export const refreshFriends = () =>
  forViewer((dispatch, _, user) =>
    dispatch(getFriends(user, Object.values(user.friends ?? {}).some(isAsked))),
  );

/** Call it when somebody's profile opens: they may have answered the viewer's friend request. */
export const lookForAnswer = (userId: string) =>
  forViewer(async (dispatch, _, user) => {
    if (isAsked(user.friends?.[userId])) await dispatch(getFriends(user, true));
  });

/**
 * Fetches the viewer's friends and requests, at most once in five minutes unless `force` is set.
 * With `noTimer`, these five minutes don't begin anew. If there is a friend request that isn't in
 * `known`, a banner tells the viewer. Resolves with false if a call fails.
 */
export function getFriends(known: UserRecord, force = false, noTimer = false) {
  const knownAskers = askersIn(Object.values(known.friends ?? {}));
  return forViewer(async (dispatch, getState, user) => {
    if (!force && Date.now() < getState().life.timers.palvoFriends) return true;
    if (!noTimer) dispatch(setTimer({ timer: 'palvoFriends' }));
    const turn = turns.draw();
    const answer = await requestFriends(user, friendsAnswer).catch(() => null);

    if (answer) {
      const list = await dispatch(getFriendsDetails(answer.friends));
      if (!list || !turn.claim()) return !!list;
      const stored = currentUser(getState())?.friends ?? {};
      if (askersIn(list).some((userId) => !knownAskers.includes(userId))) {
        const body = textsOf('messages.notices')('new_friend', 'Du har fått nya vänförfrågningar');
        dispatch(addNewFriendRequestNotification({ body }));
      }
      dispatch(friendsReceived(list));
      // `friendsReceived` ignores an empty list, so remove each stored friend.
      if (!list.length) for (const userId of Object.keys(stored)) dispatch(removeFriend(userId));
    }
    void dispatch(checkForAchievements({}, 'friends'));
    return !!answer;
  });
}

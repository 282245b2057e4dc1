import { requestPalvoUser, requestPalvoUserFriends } from '@/backend/accounts/profileClient';
import { currentUser } from '@/backend/user/currentUser';
import { forViewer } from '@/backend/user/forViewer';
import { friendsReceived } from '@/backend/user/userEvents';
import { setPalvoApiState } from '@/core/life/lifeActions';
import * as v from '@/core/shapes';
import { action, type Thunk } from '@/core/store/actions';
import { getFriendsDetails } from './getFriends';
import { palvoUserFriendsReceived, palvoUserReceived } from './palvoUsersSlice';
import { people } from './people';

const ignore = action('ignore');

/* If the service finds nobody, its answer may have no list. */
const usersAnswer = v.object({ users: v.nullish(people) });
const theirFriends = v.object({ friends: v.nullish(people) });

const profilesOf = (ids: string | string[]) =>
  forViewer(async (dispatch, _getState, user) => {
    const answer = await requestPalvoUser(user, ids, usersAnswer).catch(() => undefined);
    return answer && dispatch(getFriendsDetails(answer.users ?? []));
  });

type Outcome = ReturnType<typeof palvoUserReceived | typeof ignore>;

/**
 * After this time, the next lookup may start, even if the last one still has no answer. Most
 * lookups take less.
 */
const USUAL_TIME = 2000;

/**
 * Looks up people who may be strangers. Whoever is missing in the service's answer is marked as
 * missing. If another lookup has just begun, this does nothing: call it again when `palvoApiState`
 * is "idle".
 */
export const getPalvoUser =
  (ids: string | string[]): Thunk<Promise<Outcome>> =>
  async (dispatch, getState) => {
    if (getState().life.palvoApiState !== 'idle') return ignore();
    dispatch(setPalvoApiState('requesting'));
    const end = () => void dispatch(setPalvoApiState('idle'));
    const timer = setTimeout(end, USUAL_TIME);
    const result = await dispatch(profilesOf(ids));
    // Store the people before the next lookup may start, or it would ask for them again.
    const outcome = result ? dispatch(palvoUserReceived({ result, requested: ids })) : ignore();
    clearTimeout(timer);
    end();
    return outcome;
  };

/** Reads the friends of another viewer. If it fails, the known ones stay. */
export const getPalvoUserFriends = ({ userId }: { userId: string }) =>
  forViewer(async (dispatch, getState, user) => {
    const answer = await requestPalvoUserFriends(user, userId, theirFriends).catch(() => null);
    const list = answer && (await dispatch(getFriendsDetails(answer.friends ?? [])));
    if (!list) return;
    // `friendsReceived` would add a stranger to the viewer's friends. So check only now, after the
    // calls, whether this person is a friend: the friendship may have ended meanwhile.
    const entry = currentUser(getState())?.friends?.[userId];
    if (entry) dispatch(friendsReceived(list, entry));
    else dispatch(palvoUserFriendsReceived(list, { userId }));
  });

import { requestPalvoUser, requestPalvoUserFriends } from '@/backend/accounts/profileClient';
import { currentUser } from '@/backend/user/currentUser';
import { forViewer } from '@/backend/user/forViewer';
import { friendsReceived } from '@/backend/user/userEvents';
import { setPalvoApiState } from '@/core/life/lifeActions';
import * as v from '@/core/shapes';
import { action, type Thunk } from '@/core/store/actions';
import { friendsAnswer, getFriendsDetails } from './getFriends';
import { palvoUserFriendsReceived, palvoUserReceived } from './palvoUsersSlice';
import { people } from './people';

const ignore = action('ignore');

const usersAnswer = v.object({ users: people });

const profilesOf = (ids: string | string[]) =>
  forViewer(async (dispatch, _getState, user) => {
    const answer = await requestPalvoUser(user, ids, usersAnswer).catch(() => undefined);
    return answer && dispatch(getFriendsDetails(answer.users));
  });

type Outcome = ReturnType<typeof palvoUserReceived | typeof ignore>;

/**
 * Looks up people who need not be friends. Only an answer marks anybody as missing. A lookup that
 * fails resolves with "ignore", and so does one during another: its caller asks again when
 * `palvoApiState` is "idle".
 */
export const getPalvoUser =
  (ids: string | string[]): Thunk<Promise<Outcome>> =>
  async (dispatch, getState) => {
    if (getState().life.palvoApiState !== 'idle') return ignore();
    dispatch(setPalvoApiState('requesting'));
    const result = await dispatch(profilesOf(ids));
    // Whoever waits for their turn finds these stored by then.
    const outcome = result ? dispatch(palvoUserReceived({ result, requested: ids })) : ignore();
    dispatch(setPalvoApiState('idle'));
    return outcome;
  };

/** Reads whom another viewer is friends with. A failure keeps what was known. */
export const getPalvoUserFriends = ({ userId }: { userId: string }) =>
  forViewer(async (dispatch, getState, user) => {
    const answer = await requestPalvoUserFriends(user, userId, friendsAnswer).catch(() => null);
    const list = answer && (await dispatch(getFriendsDetails(answer.friends)));
    if (!list) return;
    // The relation may have ended meanwhile, and must not come back as an empty entry.
    const entry = currentUser(getState())?.friends?.[userId];
    if (entry) dispatch(friendsReceived(list, entry));
    else dispatch(palvoUserFriendsReceived(list, { userId }));
  });

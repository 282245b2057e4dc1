import { submitRevokeToken } from '@/backend/accounts/accountClient';
import { clearData } from '@/backend/accounts/sharedLogin';
import { sdkTracker, TrackCustomEvent } from '@/backend/accounts/tracking';
import { clearClient } from '@/backend/graphql/createClient';
import { submitSnsUnregister } from '@/backend/http/requests';
import { currentUser } from '@/backend/user/currentUser';
import { userLoggedOut } from '@/backend/user/userEvents';
import { setVexonId, startStopLife } from '@/core/life/lifeActions';
import { getHistory } from '@/core/navigation/globalHistory';
import { clearAllNotices } from '@/core/notices/notices';
import { resetAll, type Thunk } from '@/core/store/actions';
import { wait } from '@/core/values/wait';
import { google } from '@/device/identity/google';
import { fillVotePipe } from '@/voting/state/voteActions';

// On a bad connection nobody should have to wonder whether they are out.
const LONGEST_WAIT = 5000;

const removePushBeforeLogout = (): Thunk => async (_dispatch, getState) => {
  const { pushToken: token, pushTopics: topics } = getState().app;
  const user = currentUser(getState());
  if (!token || !user) return;
  const { accessToken } = user;
  const removed = submitSnsUnregister({ token, topics, accessToken }).catch(() => {});
  await Promise.race([removed, wait(LONGEST_WAIT)]);
};

const cleanUp = (): Thunk<void> => (dispatch) => {
  const { navigate } = getHistory();
  navigate?.('/logout');
  clearClient();
  dispatch(userLoggedOut());
  dispatch(resetAll());
  // Once more: a banner that came during the wait would stay for whoever signs in next.
  dispatch(clearAllNotices());
  navigate?.('/');
};

const stopTracking = (): Thunk<void> => (dispatch, getState) => {
  if (!getState().life.vexonId) return;
  TrackCustomEvent('usersignedout', 'signedout');
  dispatch(setVexonId(false));
  sdkTracker().clearActiveUserToken();
};

let isLeaving = false;

/**
 * Signs out. Resolves at once; what has to be told to the services runs on. A token that is refused
 * on the way asks for a logout too, and finds this one.
 */
export const logout = (): Thunk => async (dispatch, getState) => {
  if (isLeaving) return;
  isLeaving = true;
  void clearData();
  void google.signOut();
  const { currentUserId } = getState().user;
  dispatch(clearAllNotices());
  // The main loop sends them at once, while the viewer's token is still there.
  if (currentUserId) dispatch(fillVotePipe(currentUserId));

  const pushRemoved = dispatch(removePushBeforeLogout());
  dispatch(stopTracking());
  void pushRemoved.then(() => {
    dispatch(startStopLife(false));
    void google.signOut();
    // Read again: the call before may have renewed the pair, and shared it with the other apps.
    void submitRevokeToken(getState().user.users[currentUserId ?? ''] ?? {});
    void clearData();
    dispatch(cleanUp());
    isLeaving = false;
  });
};

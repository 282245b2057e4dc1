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

// On a bad connection, signing out must not take longer than this.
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
  // Again, because a banner may have come meanwhile, and the next viewer must not see it.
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
 * Signs out. It resolves at once, and goes on telling the services. If a token is refused
 * meanwhile, that calls this function too, which then does nothing.
 */
export const logout = (): Thunk => async (dispatch, getState) => {
  if (isLeaving) return;
  isLeaving = true;
  void clearData();
  void google.signOut();
  const { currentUserId } = getState().user;
  dispatch(clearAllNotices());
  // The main loop sends these votes at once, while there is still a token.
  if (currentUserId) dispatch(fillVotePipe(currentUserId));

  const pushRemoved = dispatch(removePushBeforeLogout());
  dispatch(stopTracking());
  void pushRemoved.then(() => {
    dispatch(startStopLife(false));
    void google.signOut();
    // Read the user again: the call before may have renewed the tokens, and shared them with the
    // other apps.
    void submitRevokeToken(getState().user.users[currentUserId ?? ''] ?? {});
    void clearData();
    dispatch(cleanUp());
    isLeaving = false;
  });
};

import { submitRevokeToken } from '@/backend/accounts/accountClient';
import { clearData } from '@/backend/accounts/sharedLogin';
import { sdkTracker, TrackCustomEvent } from '@/backend/accounts/tracking';
import { clearClient } from '@/backend/graphql/createClient';
import { handedDown } from '@/backend/handedDown';
import { submitSnsUnregister } from '@/backend/http/requests';
import { currentUser } from '@/backend/user/currentUser';
import { userLoggedOut } from '@/backend/user/userEvents';
import { delayAtMost } from '@/core/life/delayAtMost';
import { setVexonId, startStopLife } from '@/core/life/lifeActions';
import { getHistory } from '@/core/navigation/globalHistory';
import { clearAllNotices } from '@/core/notices/notices';
import { resetAll, type Thunk } from '@/core/store/actions';
import { globalStore } from '@/core/store/globalStore';
import { wait } from '@/core/values/wait';
import { google } from '@/device/identity/google';
import { tryPredictionsLast } from '@/predictions/state/saveLocalPrediction';
import { fillVotePipe } from '@/voting/state/voteActions';

// How long signing out waits for each of its steps, so that a bad connection doesn't hold the
// viewer up.
const LONGEST_WAIT = 5000;

const removePushBeforeLogout = (): Thunk => async (_dispatch, getState) => {
  const { pushToken: token, pushTopics: topics } = getState().app;
  const user = currentUser(getState());
  if (!token || !user) return;
  const { accessToken } = user;
  const removed = submitSnsUnregister({ token, topics, accessToken }).catch(() => {});
  await Promise.race([removed, wait(LONGEST_WAIT)]);
};

/**
 * Sends a changed prediction that waits for its next try. Otherwise the change would wait until the
 * viewer signs in again, and the competition may have closed by then.
 */
const sendPredictions = (): Thunk => async (dispatch, getState) => {
  if (!getState().life.isConnected) return;
  // If the app leaves the front, it may be ended there, so sign out without waiting any longer.
  const end = new Promise<void>((goOn) => delayAtMost(LONGEST_WAIT, goOn));
  await Promise.race([dispatch(tryPredictionsLast()), end]);
};

const cleanUp = (): Thunk => async (dispatch) => {
  const { navigate, startAnew } = getHistory();
  clearClient();
  // Wait until the device has stored this: when the viewer sees that they are signed out, no token
  // may be left there.
  await handedDown.dispatchKept(startStopLife(false), userLoggedOut(), resetAll());
  navigate?.('/logout');
  // A banner may have come since `leave` cleared the notices, and the next viewer must not see it.
  dispatch(clearAllNotices());
  // Going back must not lead the next viewer to this one's pages.
  startAnew?.();
};

const stopTracking = (): Thunk<void> => (dispatch, getState) => {
  if (!getState().life.vexonId) return;
  TrackCustomEvent('usersignedout', 'signedout');
  dispatch(setVexonId(false));
  sdkTracker().clearActiveUserToken();
};

/**
 * Resolves when the service has taken or refused the viewer's last votes, or hasn't answered in
 * time.
 */
const votesSent = (userId: string): Promise<void> => {
  const isOut = () => !globalStore.getState().votes.votePipe[userId]?.length;
  if (isOut()) return Promise.resolve();
  return new Promise((resolve) => {
    const stop = globalStore.subscribe(() => isOut() && end());
    const end = () => {
      stop();
      resolve();
    };
    void wait(LONGEST_WAIT).then(end);
  });
};

/** Ends the session on this device. */
const leave = (): Thunk => async (dispatch, getState) => {
  void clearData();
  void google.signOut();
  const user = currentUser(getState());
  dispatch(clearAllNotices());
  // Moves the viewer's last hearts into the pipe. The main loop notices that and sends them at
  // once, while there is still a token.
  if (user) dispatch(fillVotePipe(user.userId));

  const lastCalls = [dispatch(removePushBeforeLogout()), dispatch(sendPredictions())];
  dispatch(stopTracking());
  await Promise.all(lastCalls);
  void google.signOut();
  // Clear the shared login again: removing the push token may have renewed the viewer's login,
  // which was then shared with other apps.
  await Promise.race([clearData(), wait(LONGEST_WAIT)]);
  await dispatch(cleanUp());
};

let isLeaving = false;

/**
 * Starts to sign the viewer out, and resolves at once. If a service refuses a token meanwhile,
 * `logout` is called again. That second call does nothing.
 */
export const logout = (): Thunk => async (dispatch, getState) => {
  if (isLeaving) return;
  isLeaving = true;
  const user = currentUser(getState());
  // After a failure the viewer must be able to try again.
  const left = dispatch(leave()).finally(() => (isLeaving = false));
  void left.then(async () => {
    if (!user) return;
    // `submitRevokeToken` ends the access token too, so let the last votes arrive first.
    await votesSent(user.userId);
    void submitRevokeToken(user);
  });
};

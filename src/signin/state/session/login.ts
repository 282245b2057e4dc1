import { errorCheck, tellOnce, type FailureReport } from '@/backend/errorCheck';
import { submitLogin } from '@/backend/http/requests';
import { withoutStale } from '@/backend/user/withoutStale';
import type { Thunk } from '@/core/store/actions';
import { failureCode, renamed } from '@/core/values/failures';
import { watchPredictions } from '@/predictions/state/fetchPredictions';
import { takenSince } from '@/voting/state/sending/takenVotes';
import { updateUser, type SignInRecord } from '../tmpUserActions';
import { loginAnswer, onLogin } from './onLogin';
import { setClock } from './setClock';

const SHOWN = ['UDID_MISMATCH', 'TOO_MANY_REQUESTS', 'DB_ERROR', 'GEO_BLOCK'];

/**
 * Signs in an account that the contest knows. `hasSeenIntro` is false if the viewer must still see
 * the app's intro. A viewer who is signed in already may use the app during the call. What they do
 * then is newer than the answer, and stays.
 */
export const login =
  (user: SignInRecord, hasSeenIntro = true): Thunk<Promise<unknown>> =>
  async (dispatch, getState) => {
    const { userId, accessToken } = user;
    const postal_code = user.postal_code || undefined;
    const { deviceID: udid, pushTopics } = getState().app;
    const begun = Date.now();
    const isSignedIn = () => getState().user.currentUserId === userId;
    const wasSignedIn = isSignedIn();
    const unchanged = watchPredictions();
    try {
      const reply = await withoutStale(
        submitLogin({ userId, udid, postal_code, accessToken }, loginAnswer),
      );
      dispatch(setClock(reply.ts, begun));
      // If the viewer has signed out meanwhile, they stay signed out.
      if (wasSignedIn && !isSignedIn()) return;
      const { votes, predictions } = reply.data ?? {};
      const data = {
        votes: votes && [...votes, ...takenSince(userId, begun)],
        predictions: predictions && unchanged(predictions),
      };
      const topics = getState().app.pushTopics;
      const pt = topics === pushTopics ? reply.pt : topics;
      const known = wasSignedIn ? { userId } : user;
      // Don't touch `hasSeenIntro` for a viewer who uses the app already: they may be reading the
      // intro.
      const isInApp = wasSignedIn && getState().life.appReady;
      const intro = isInApp ? {} : { hasSeenIntro };
      return await dispatch(onLogin({ ...known, ...reply, pt, data, ...intro }));
    } catch (failure) {
      // If the viewer has signed out meanwhile, drop the failure. Otherwise the next viewer could
      // see it, or be signed out because of it.
      if (wasSignedIn && !isSignedIn()) return;
      const code = failureCode(failure);
      if (SHOWN.includes(code)) {
        const report: FailureReport = [failure, 'loginActionsIndex', 'login'];
        if (!wasSignedIn || code === 'GEO_BLOCK') return dispatch(errorCheck(report));
        // The viewer is signed in already, so they can go on. The app logs in again later.
        await dispatch(tellOnce(report));
      }
      if (code !== 'USER_NOT_FOUND') throw failure;
      dispatch(updateUser({ flow: 'register' }));
      throw renamed(failure, 'USER_NOT_FOUND_KVINTO');
    }
  };

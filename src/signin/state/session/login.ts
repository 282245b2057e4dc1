import { errorCheck, tellOnce, type FailureReport } from '@/backend/errorCheck';
import { submitLogin } from '@/backend/http/requests';
import { stillTrue } from '@/backend/user/stillTrue';
import { updateTS } from '@/core/contest/appActions';
import type { Thunk } from '@/core/store/actions';
import type { RootState } from '@/core/store/RootState';
import { failureCode, renamed } from '@/core/values/failures';
import { watchPredictions } from '@/predictions/state/fetchPredictions';
import { takenSince } from '@/voting/state/sending/takenVotes';
import { updateUser, type SignInRecord } from '../tmpUserActions';
import { loginAnswer, onLogin } from './onLogin';

const SHOWN = ['UDID_MISMATCH', 'TOO_MANY_REQUESTS', 'DB_ERROR', 'GEO_BLOCK'];

/** Whether the app's clock agrees that it was this time at some moment since the call began. */
const isTimeOf = (ts: number, begun: number, { app: { tsDiff } }: RootState) =>
  begun <= ts + tsDiff && ts + tsDiff <= Date.now();

/**
 * Signs an account in that the contest knows. Somebody new to the app sees its intro first. Whoever
 * is signed in may use the app meanwhile: what they do then is newer than the answer.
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
      const reply = await stillTrue(
        submitLogin({ userId, udid, postal_code, accessToken }, loginAnswer),
      );
      if (reply.ts && !isTimeOf(reply.ts, begun, getState())) dispatch(updateTS(reply.ts));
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
      return await dispatch(onLogin({ ...known, ...reply, pt, data, hasSeenIntro }));
    } catch (failure) {
      // Nobody else may see the failure, or be signed out because of it.
      if (wasSignedIn && !isSignedIn()) return;
      const code = failureCode(failure);
      if (SHOWN.includes(code)) {
        const report: FailureReport = [failure, 'loginActionsIndex', 'login'];
        if (!wasSignedIn || code === 'GEO_BLOCK') return dispatch(errorCheck(report));
        // The app goes on, and asks again.
        await dispatch(tellOnce(report));
      }
      if (code !== 'USER_NOT_FOUND') throw failure;
      dispatch(updateUser({ flow: 'register' }));
      throw renamed(failure, 'USER_NOT_FOUND_KVINTO');
    }
  };

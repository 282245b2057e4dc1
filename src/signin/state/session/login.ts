import { errorCheck } from '@/backend/errorCheck';
import { submitLogin } from '@/backend/http/requests';
import { updateTS } from '@/core/contest/appActions';
import type { Thunk } from '@/core/store/actions';
import { failureCode } from '@/core/values/failures';
import { takenSince } from '@/voting/state/sending/takenVotes';
import { updateUser, type SignInRecord } from '../tmpUserActions';
import { loginAnswer, onLogin } from './onLogin';

const SHOWN = ['UDID_MISMATCH', 'TOO_MANY_REQUESTS', 'DB_ERROR', 'GEO_BLOCK'];

/** Signs an account in that the contest knows. Somebody new to the app sees its intro first. */
export const login =
  (user: SignInRecord, hasSeenIntro = true): Thunk<Promise<unknown>> =>
  async (dispatch, getState) => {
    const { userId, accessToken } = user;
    const postal_code = user.postal_code || undefined;
    const udid = getState().app.deviceID;
    const begun = Date.now();
    const isSignedIn = () => getState().user.currentUserId === userId;
    const wasSignedIn = isSignedIn();
    try {
      const reply = await submitLogin(
        {
          userId,
          udid,
          postal_code,
          accessToken,
        },
        loginAnswer,
      );
      if (reply.ts) dispatch(updateTS(reply.ts));
      // If the viewer has signed out meanwhile, they stay signed out.
      if (wasSignedIn && !isSignedIn()) return;
      const votes = [...(reply.data?.votes ?? []), ...takenSince(userId, begun)];
      const data = { ...reply.data, votes };
      return await dispatch(onLogin({ ...user, ...reply, data, hasSeenIntro }));
    } catch (failure) {
      // Nobody else may see the failure, or be signed out because of it.
      if (wasSignedIn && !isSignedIn()) return;
      if (SHOWN.includes(failureCode(failure))) {
        return dispatch(errorCheck([failure, 'loginActionsIndex', 'login']));
      }
      if (failureCode(failure) !== 'USER_NOT_FOUND') throw failure;
      dispatch(updateUser({ flow: 'register' }));
      throw { type: 'USER_NOT_FOUND_KVINTO' };
    }
  };

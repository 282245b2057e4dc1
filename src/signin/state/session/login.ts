import { errorCheck } from '@/backend/errorCheck';
import { submitLogin } from '@/backend/http/requests';
import { updateTS } from '@/core/contest/appActions';
import type { Thunk } from '@/core/store/actions';
import { failureCode } from '@/core/values/failures';
import { takenSince } from '@/voting/state/sending/takenVotes';
import { updateUser, type SignInRecord } from '../tmpUserActions';
import { loginAnswer, onLogin } from './onLogin';

const SHOWN = ['UDID_MISMATCH', 'TOO_MANY_REQUESTS', 'DB_ERROR', 'GEO_BLOCK'];

/** Lets an account that the contest knows into the app. */
export const login =
  (user: SignInRecord): Thunk<Promise<unknown>> =>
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
      // Whoever has signed out meanwhile stays out.
      if (wasSignedIn && !isSignedIn()) return;
      const votes = [...(reply.data?.votes ?? []), ...takenSince(userId, begun)];
      const data = { ...reply.data, votes };
      return await dispatch(onLogin({ ...user, ...reply, data, hasSeenIntro: true }));
    } catch (failure) {
      // Nor is anybody else told of their refusal, or signed out for it.
      if (wasSignedIn && !isSignedIn()) return;
      if (SHOWN.includes(failureCode(failure))) {
        return dispatch(errorCheck([failure, 'loginActionsIndex', 'login']));
      }
      if (failureCode(failure) !== 'USER_NOT_FOUND') throw failure;
      dispatch(updateUser({ flow: 'register' }));
      throw { type: 'USER_NOT_FOUND_KVINTO' };
    }
  };

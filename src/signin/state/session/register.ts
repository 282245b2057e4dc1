import { submitUpdateProfile } from '@/backend/accounts/profileClient';
import { errorCheck } from '@/backend/errorCheck';
import { submitRegister } from '@/backend/http/requests';
import type { Thunk } from '@/core/store/actions';
import { failureCode, meaningOf } from '@/core/values/failures';
import { updateUser } from '../tmpUserActions';
import { loginAnswer, onLogin } from './onLogin';

const SHOWN = [
  'UDID_MISMATCH',
  'TOO_MANY_REQUESTS',
  'DB_ERROR',
  'GEO_BLOCK',
  'INTERNAL_SERVER_ERROR',
];

/** Without an answer, the registration wouldn't get one either. Any other failure can wait. */
function nullUnlessLost(failure: unknown): null {
  if (meaningOf(failure) === 'noAnswer') throw failure;
  return null;
}

/**
 * Registers the person who is signing in for the contest, in the viewer group of their birth year.
 */
export const register =
  (birthYear: number): Thunk<Promise<unknown>> =>
  async (dispatch, getState) => {
    const { deviceID: udid, termsKvintoVersion } = getState().app;
    const signingIn = () => getState().tmpUser.user;
    const { userId, accessToken, birthYear: knownYear } = signingIn();
    const birthDate = birthYear;
    dispatch(updateUser({ birthDate }));
    try {
      // First, because the answer to the registration may be lost. Without a year the viewer would
      // be taken for a child.
      const saved = knownYear
        ? null
        : await submitUpdateProfile({ birthYear }, signingIn()).catch(nullUnlessLost);
      const reply = await submitRegister(
        {
          userId,
          accessToken,
          birthDate,
          udid,
          termsKvintoVersion,
        },
        loginAnswer,
      );
      // The service may know another year already, which stays.
      const year = knownYear || saved?.birthYear || birthYear;
      const agreed = { termsKvintoVersion, ...reply };
      dispatch(updateUser({ ...agreed, birthYear: year, hasSeenIntro: false }));
      return await dispatch(onLogin(signingIn()));
    } catch (failure) {
      if (!SHOWN.includes(failureCode(failure))) throw failure;
      return dispatch(errorCheck([failure, 'loginActionsIndex', 'register']));
    }
  };

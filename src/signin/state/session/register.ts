import { submitUpdateProfile } from '@/backend/accounts/profileClient';
import { errorCheck } from '@/backend/errorCheck';
import { submitRegister } from '@/backend/http/requests';
import type { Thunk } from '@/core/store/actions';
import { failureCode } from '@/core/values/failures';
import { updateUser } from '../tmpUserActions';
import { loginAnswer, onLogin } from './onLogin';

const SHOWN = [
  'UDID_MISMATCH',
  'TOO_MANY_REQUESTS',
  'DB_ERROR',
  'GEO_BLOCK',
  'INTERNAL_SERVER_ERROR',
];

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
      // Only now, because the viewer may still correct a year with which they weren't registered. If
      // it fails, the next reading of the profile sends it.
      const saved = knownYear
        ? null
        : await submitUpdateProfile({ birthYear }, signingIn()).catch(() => null);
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

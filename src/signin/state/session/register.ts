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
  'INVALID_TOKEN',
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
      if (!knownYear) {
        // Go on even if the profile can't be saved.
        await submitUpdateProfile({ birthYear }, signingIn()).catch(() => undefined);
        dispatch(updateUser({ birthYear }));
      }
      dispatch(updateUser({ ...reply, hasSeenIntro: false }));
      return await dispatch(onLogin(signingIn()));
    } catch (failure) {
      if (!SHOWN.includes(failureCode(failure))) throw failure;
      return dispatch(errorCheck([failure, 'loginActionsIndex', 'register']));
    }
  };

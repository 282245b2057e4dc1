import { errorCheck } from '@/backend/errorCheck';
import { submitUpdateProfile } from '@/backend/accounts/profileClient';
import { submitRegister } from '@/backend/http/requests';
import type { Thunk } from '@/core/store/actions';
import { onLogin } from './onLogin';
import { updateUser } from '../tmpUserActions';

const SHOWN = [
  'UDID_MISMATCH',
  'TOO_MANY_REQUESTS',
  'DB_ERROR',
  'GEO_BLOCK',
  'INTERNAL_SERVER_ERROR',
  'INVALID_TOKEN',
];

/** Makes whoever is signing in known to the contest, in the viewer group of their birth year. */
export const register =
  (birthYear: number): Thunk<Promise<unknown>> =>
  async (dispatch, getState) => {
    const { deviceID: udid, termsKvintoVersion } = getState().app;
    const signingIn = () => getState().tmpUser.user;
    const { userId, accessToken, birthYear: knownYear } = signingIn();
    const birthDate = birthYear;
    dispatch(updateUser({ birthDate }));
    try {
      const reply = await submitRegister({
        userId,
        accessToken,
        birthDate,
        udid,
        termsKvintoVersion,
      });
      if (!knownYear) {
        await submitUpdateProfile({ birthYear }, signingIn());
        dispatch(updateUser({ birthYear }));
      }
      dispatch(updateUser({ ...reply, hasSeenIntro: false }));
      return await dispatch(onLogin(signingIn()));
    } catch (failure: any) {
      if (!SHOWN.includes(failure?.type)) throw failure;
      return dispatch(errorCheck([failure, 'loginActionsIndex', 'register']));
    }
  };

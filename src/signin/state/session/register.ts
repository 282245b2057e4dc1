import { submitUpdateProfile } from '@/backend/accounts/profileClient';
import { errorCheck } from '@/backend/errorCheck';
import { submitRegister } from '@/backend/http/requests';
import { juryNumber } from '@/core/contest/juries';
import type { Thunk } from '@/core/store/actions';
import { failureCode } from '@/core/values/failures';
import { updateUser } from '../tmpUserActions';
import { loginAnswer, onLogin } from './onLogin';
import { setClock } from './setClock';
import { startLogin } from './startLogin';

const SHOWN = [
  'UDID_MISMATCH',
  'TOO_MANY_REQUESTS',
  'DB_ERROR',
  'GEO_BLOCK',
  'INTERNAL_SERVER_ERROR',
];

/**
 * Registers somebody with the contest while they are signing in. `birthYear` decides their viewer
 * group.
 */
export const register =
  (birthYear: number): Thunk<Promise<unknown>> =>
  async (dispatch, getState) => {
    const { deviceID: udid, termsKvintoVersion } = getState().app;
    const signingIn = () => getState().tmpUser.user;
    const { userId, accessToken, birthYear: knownYear } = signingIn();
    const birthDate = birthYear;
    dispatch(updateUser({ birthDate }));
    const begun = Date.now();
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
      // The app needs the server's time to make planned changes, such as the end of the voting, at
      // the right moment.
      dispatch(setClock(reply.ts, begun));
      // Save the year only now: until the registration succeeds, the viewer may still correct it.
      // If saving fails, `requestPalvoProfile` tries again later.
      const saved = knownYear
        ? null
        : await submitUpdateProfile({ birthYear }, signingIn()).catch(() => null);
      // If the profile already has another year, that one stays.
      const year = knownYear || saved?.birthYear || birthYear;
      const known = { termsKvintoVersion, jury: juryNumber(birthYear), ...reply };
      dispatch(updateUser({ ...known, birthYear: year, hasSeenIntro: false }));
      await dispatch(onLogin(signingIn()));
      // If the answer lacks the server's time, it may lack more. A login brings all of it.
      if (!reply.ts) void dispatch(startLogin());
      return undefined;
    } catch (failure) {
      if (!SHOWN.includes(failureCode(failure))) throw failure;
      return dispatch(errorCheck([failure, 'loginActionsIndex', 'register']));
    }
  };

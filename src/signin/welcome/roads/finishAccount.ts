import { register } from '../../state/session/register';
import { requestPalvoProfile } from '../../state/requestPalvoProfile';
import type { Step } from '../../state/Step';
import { enterContest } from './enterContest';
import { typeOf, type Road } from './Road';

/** Registers the account for the contest. If the contest knows it already, it only signs in. */
export const enterWithBirthYear =
  (birthYear: number): Road =>
  async (dispatch, getState) => {
    const signingIn = () => getState().tmpUser.user;
    const hasTried = !!signingIn().birthDate;
    // Its call may have failed before, and a year that the profile has is left alone.
    if (getState().life.isProfileOwed) await dispatch(requestPalvoProfile());
    try {
      await dispatch(register(birthYear));
    } catch (failure) {
      if (typeOf(failure) !== 'ACCOUNT_EXISTS') return {};
      // If an earlier press has registered it and the answer was lost, the viewer is still new here.
      return dispatch(enterContest({ birthYear, ...signingIn() }, !hasTried));
    }
    return {};
  };

/** Goes on with an almost complete account, at the step for what it still needs. */
export const resume =
  (step: Step): Road =>
  async (dispatch) => {
    await dispatch(requestPalvoProfile());
    return { step };
  };

import { register } from '../../state/session/register';
import { requestPalvoProfile } from '../../state/requestPalvoProfile';
import type { Step } from '../../state/Step';
import { enterContest } from './enterContest';
import { typeOf, type Road } from './Road';

/** Makes the account known to the contest; one that is known already simply signs in. */
export const enterWithBirthYear =
  (birthYear: number): Road =>
  async (dispatch, getState) => {
    try {
      await dispatch(register(birthYear));
    } catch (failure) {
      if (typeOf(failure) === 'ACCOUNT_EXISTS') {
        void dispatch(enterContest(getState().tmpUser.user));
      }
    }
    return {};
  };

/** Takes an almost finished account up again, at the step that supplies what it lacks. */
export const resume =
  (step: Step): Road =>
  async (dispatch) => {
    await dispatch(requestPalvoProfile());
    return { step };
  };

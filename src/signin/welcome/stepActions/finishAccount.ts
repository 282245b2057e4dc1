import { failureCode } from '@/core/values/failures';
import { asksForTerms, failSignIn, hasSessionEnded } from '../../state/failSignIn';
import { requestPalvoProfile } from '../../state/requestPalvoProfile';
import { hasConfirmedPhone } from '../../state/rules/confirmedPhone';
import { register } from '../../state/session/register';
import { tavoLogin } from '../../state/session/tavoLogin';
import { Step } from '../../state/Step';
import { updateUser } from '../../state/tmpUserActions';
import { ALERT_LAYOUT_SIGNIN } from '../../state/ways/emailSignIn';
import { enterContest, enterVerified } from './enterContest';
import type { StepAction } from './StepAction';

const AREA = 'loginActionsIndex';

/** Registers the account for the contest. */
export const enterWithBirthYear =
  (birthYear: number): StepAction =>
  async (dispatch, getState) => {
    const signingIn = () => getState().tmpUser.user;
    const hasTried = !!signingIn().birthDate;
    // If the profile couldn't be read before, read it now: `register` saves the chosen year there
    // only if the profile has no birth year yet.
    if (getState().life.isProfileOwed) await dispatch(requestPalvoProfile());
    try {
      await dispatch(register(birthYear));
    } catch (failure) {
      if (failureCode(failure) !== 'ACCOUNT_EXISTS') {
        return dispatch(failSignIn(failure, {}, [AREA, 'register', ALERT_LAYOUT_SIGNIN]));
      }
      // There is an account already. If an earlier press has registered it (`hasTried`), only the
      // answer was lost. Then the viewer is new here, and must still see the intro.
      return dispatch(enterContest({ birthYear, ...signingIn() }, !hasTried));
    }
    return {};
  };

const PHONE_STEPS: Step[] = [Step.phone, Step.phoneCode];

/**
 * Goes on with an almost complete account, at the step for what is still missing. Before that it
 * reads the account: if there are new terms, or the session has ended, the viewer must deal with
 * that first. Otherwise the service would refuse what they type.
 */
export const resume =
  (step: Step): StepAction =>
  async (dispatch, getState) => {
    const { user } = getState().tmpUser;
    try {
      dispatch(updateUser(await dispatch(tavoLogin(user))));
    } catch (failure) {
      if (asksForTerms(failure) || hasSessionEnded(failure, user)) {
        return dispatch(failSignIn(failure, {}, [AREA, 'tavoLogin', ALERT_LAYOUT_SIGNIN]));
      }
    }
    // The phone number may have been confirmed on another device meanwhile. It can't be added
    // twice, so skip that step.
    if (PHONE_STEPS.includes(step) && hasConfirmedPhone(getState().tmpUser.user)) {
      return dispatch(enterVerified());
    }
    await dispatch(requestPalvoProfile());
    return { step };
  };

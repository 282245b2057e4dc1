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

/** Registers the account for the contest. If the contest knows it already, it only signs in. */
export const enterWithBirthYear =
  (birthYear: number): StepAction =>
  async (dispatch, getState) => {
    const signingIn = () => getState().tmpUser.user;
    const hasTried = !!signingIn().birthDate;
    // If the profile couldn't be read before, read it now: a birth year that it has must stay.
    if (getState().life.isProfileOwed) await dispatch(requestPalvoProfile());
    try {
      await dispatch(register(birthYear));
    } catch (failure) {
      if (failureCode(failure) !== 'ACCOUNT_EXISTS') {
        return dispatch(failSignIn(failure, {}, [AREA, 'register', ALERT_LAYOUT_SIGNIN]));
      }
      // If an earlier press has registered it and the answer was lost, the viewer is still new here.
      return dispatch(enterContest({ birthYear, ...signingIn() }, !hasTried));
    }
    return {};
  };

const PHONE_STEPS: Step[] = [Step.phone, Step.phoneCode];

/**
 * Goes on with an almost complete account, at the step for what it still needs. If there are new
 * terms by now, or its session has ended, that comes first, before anything is typed in vain.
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
    // The number may have been confirmed elsewhere, and can't be added twice.
    if (PHONE_STEPS.includes(step) && hasConfirmedPhone(getState().tmpUser.user)) {
      return dispatch(enterVerified());
    }
    await dispatch(requestPalvoProfile());
    return { step };
  };

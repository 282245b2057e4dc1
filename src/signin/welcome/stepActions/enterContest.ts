import { failSignIn } from '@/signin/state/failSignIn';
import { requestPalvoProfile } from '@/signin/state/requestPalvoProfile';
import { login } from '@/signin/state/session/login';
import { Step } from '@/signin/state/Step';
import type { SignInRecord } from '@/signin/state/tmpUserActions';
import { ALERT_LAYOUT_SIGNIN } from '@/signin/state/ways/emailSignIn';
import type { StepAction } from './StepAction';

const rules = { USER_NOT_FOUND_KVINTO: { isQuiet: true } };

/**
 * Signs an account in to the contest. If the contest doesn't know it, this rejects, and
 * `withRecovery` leads to the step that asks for the birth year.
 */
export const enterContest =
  (record: SignInRecord, hasSeenIntro?: boolean): StepAction =>
  async (dispatch) => {
    await dispatch(login(record, hasSeenIntro)).catch((failure) =>
      dispatch(failSignIn(failure, rules, ['loginActionsIndex', 'login', ALERT_LAYOUT_SIGNIN])),
    );
    return {};
  };

/**
 * Call it when the account's phone number is confirmed. Somebody new must then give a birth year.
 * Anybody else is signed in to the contest.
 */
export const enterVerified = (): StepAction => async (dispatch, getState) => {
  const record = (await dispatch(requestPalvoProfile())) ?? getState().tmpUser.user;
  return record.flow === 'register' ? { step: Step.birthYear } : dispatch(enterContest(record));
};

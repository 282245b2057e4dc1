import { errorKey } from '@/backend/errorCheck';
import { TYPE_EMAIL } from '@/core/contest/appActions';
import { hasSessionEnded } from '../../state/failSignIn';
import { stepAfter } from '../../state/rules/stepAfter';
import { Step } from '../../state/Step';
import { tmpCleanup, updateUser } from '../../state/tmpUserActions';
import type { StepAction, StepResult } from './StepAction';
import { askForEmailCode } from './withEmail';

/**
 * Lets the viewer sign in again. If they signed in by e-mail, they get a new code. Otherwise they
 * choose again how to sign in.
 */
const signInAgain = (): StepAction => async (dispatch, getState) => {
  const { type, email } = getState().tmpUser.user;
  if (type === TYPE_EMAIL && email) {
    // The session has ended. Remove its tokens, or calls would still use them.
    dispatch(updateUser({ accessToken: '', refreshToken: '' }));
    return dispatch(askForEmailCode(email));
  }
  dispatch(tmpCleanup());
  return { step: Step.method };
};

/** If no prompt shows the failure, the step itself says that no answer has come. */
const toldBy = (failure: unknown): StepResult => ({ isUnanswered: !errorKey(failure) });

/**
 * What the viewer can do after a failure, at whatever step: accept the terms, give a birth year,
 * sign in again because the session has ended, or try again.
 */
const afterFailure =
  (failure: unknown): StepAction =>
  async (dispatch, getState) => {
    const step = stepAfter(failure);
    if (step !== undefined) return { step };
    if (!hasSessionEnded(failure, getState().tmpUser.user)) return toldBy(failure);
    return dispatch(signInAgain()).catch(toldBy);
  };

/**
 * Does what a press in the sign-in sheet starts. After a failure it leads to the step where the
 * viewer can go on. Every press goes through here.
 */
export const withRecovery =
  (action: StepAction): StepAction =>
  (dispatch) =>
    dispatch(action).catch((failure) => dispatch(afterFailure(failure)));

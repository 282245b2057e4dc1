import { errorCheck } from '@/backend/errorCheck';
import { TYPE_EMAIL } from '@/core/contest/appActions';
import { failureCode } from '@/core/values/failures';
import {
  ALERT_LAYOUT_SIGNIN,
  LoginEmail,
  RegisterEmail,
  validateEmail,
} from '../../state/ways/emailSignIn';
import { asksForTerms } from '../../state/failSignIn';
import { isWrongCode } from '../../state/rules/isWrongCode';
import { lacksPhone } from '../../state/rules/confirmedPhone';
import { Step } from '../../state/Step';
import { tmpCleanup, updateUser } from '../../state/tmpUserActions';
import { enterVerified } from './enterContest';
import type { StepAction } from './StepAction';

/**
 * Sends a code by mail. If no account has this address, the next step shows the terms for a new
 * one.
 */
export const askForEmailCode =
  (email: string): StepAction =>
  async (dispatch) => {
    const owner = { email, type: TYPE_EMAIL };
    try {
      const secret = await dispatch(LoginEmail(email));
      dispatch(updateUser(owner));
      return { secret, step: Step.emailCode };
    } catch (failure) {
      if (failureCode(failure) === 'INVALID_FORMAT') return { isRefused: true };
      // If the viewer must accept terms, that step comes next (`withRecovery`). It must know whose
      // account this is.
      if (asksForTerms(failure)) dispatch(updateUser(owner));
      if (failureCode(failure) !== 'USER_NOT_FOUND') throw failure;
      // Forget an account that was begun before, so that the new one gets nothing from it.
      dispatch(tmpCleanup());
      dispatch(updateUser({ ...owner, flow: 'register' }));
      return { secret: false, step: Step.terms };
    }
  };

/**
 * Sends a new code for an account that was begun, but not completed. If that fails, the begun
 * account stays, so that the viewer can try again.
 */
export const resumeWithEmail =
  (email: string): StepAction =>
  async (dispatch) => {
    try {
      return { secret: await dispatch(LoginEmail(email)), step: Step.emailCode };
    } catch (failure) {
      if (failureCode(failure) !== 'USER_NOT_FOUND') throw failure;
      // `LoginEmail` shows no prompt for an unknown address, because `askForEmailCode` goes on to
      // the terms then. Here nothing would follow, so show one.
      const where = ['loginActionsEmail', 'LoginRegisterEmail', ALERT_LAYOUT_SIGNIN];
      await dispatch(errorCheck([failure, ...where]));
      return {};
    }
  };

/**
 * Creates a new account for an address, and sends a code there. If the address has an account
 * already, the code is for that one.
 */
export const registerAddress =
  (email: string): StepAction =>
  async (dispatch) => {
    const secret = await dispatch(RegisterEmail(email)).catch((failure) => {
      if (failureCode(failure) !== 'EMAIL_ALREADY_EXISTS') throw failure;
      return dispatch(LoginEmail(email));
    });
    return { secret, step: Step.emailCode };
  };

const replaceCode =
  (email: string): StepAction =>
  async (dispatch, getState) => {
    const isNew = getState().tmpUser.user.flow === 'register';
    const result = await dispatch(isNew ? registerAddress(email) : askForEmailCode(email));
    return { ...result, hasNewCode: !!result.secret };
  };

export const redeemEmailCode =
  (email: string, code: string, secret: string | false): StepAction =>
  async (dispatch, getState) => {
    const signingIn = () => getState().tmpUser.user;
    // `secret` is lost if the app restarts. The stored record (`signingIn`) still has it.
    const verifier = signingIn().secret || secret || '';
    try {
      await dispatch(validateEmail(email, code, verifier));
    } catch (failure) {
      if (failureCode(failure) === 'CODE_USED') return dispatch(replaceCode(email));
      // If the service has accepted the code (`isTaken`), only a later call has failed. So don't
      // call the code wrong.
      if (signingIn().triedCode?.isTaken || !isWrongCode(failure)) throw failure;
      return { isRefused: true };
    }
    return lacksPhone(signingIn()) ? { step: Step.phone } : dispatch(enterVerified());
  };

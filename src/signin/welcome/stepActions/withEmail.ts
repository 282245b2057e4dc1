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
 * Sends a code by mail. If nobody has this address, the next step shows the terms for a new
 * account.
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
      // The next step shows the terms, and must know for whose account.
      if (asksForTerms(failure)) dispatch(updateUser(owner));
      if (failureCode(failure) !== 'USER_NOT_FOUND') throw failure;
      // The new account gets nothing from one that was begun before.
      dispatch(tmpCleanup());
      dispatch(updateUser({ ...owner, flow: 'register' }));
      return { secret: false, step: Step.terms };
    }
  };

/**
 * Sends a new code for an account that was begun. If that fails, the account stays, and can be tried
 * again.
 */
export const resumeWithEmail =
  (email: string): StepAction =>
  async (dispatch) => {
    try {
      return { secret: await dispatch(LoginEmail(email)), step: Step.emailCode };
    } catch (failure) {
      if (failureCode(failure) !== 'USER_NOT_FOUND') throw failure;
      // `LoginEmail` shows no prompt for an unknown address, because another step follows
      // elsewhere. Here the press would seem to do nothing.
      const where = ['loginActionsEmail', 'LoginRegisterEmail', ALERT_LAYOUT_SIGNIN];
      await dispatch(errorCheck([failure, ...where]));
      return {};
    }
  };

/** Creates a new account for an address, whose owner must then type the code. */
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

/** Checks a code from a mail. An account without a verified phone number must then add one. */
export const redeemEmailCode =
  (email: string, code: string, secret: string | false): StepAction =>
  async (dispatch, getState) => {
    const signingIn = () => getState().tmpUser.user;
    // The secret in the record is still there after a restart.
    const verifier = signingIn().secret || secret || '';
    try {
      await dispatch(validateEmail(email, code, verifier));
    } catch (failure) {
      if (failureCode(failure) === 'CODE_USED') return dispatch(replaceCode(email));
      // The code was right if only a later call has failed.
      if (signingIn().triedCode?.isTaken || !isWrongCode(failure)) throw failure;
      return { isRefused: true };
    }
    return lacksPhone(signingIn()) ? { step: Step.phone } : dispatch(enterVerified());
  };

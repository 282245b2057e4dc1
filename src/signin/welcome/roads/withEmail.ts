import { errorCheck } from '@/backend/errorCheck';
import { TYPE_EMAIL, TYPE_PHONE } from '@/core/contest/appActions';
import { meaningOf } from '@/core/values/failures';
import {
  ALERT_LAYOUT_SIGNIN,
  LoginEmail,
  RegisterEmail,
  validateEmail,
} from '../../state/ways/emailSignIn';
import { Step } from '../../state/Step';
import { tmpCleanup, updateUser } from '../../state/tmpUserActions';
import { enterVerified } from './enterContest';
import { typeOf, type Road } from './Road';

/**
 * Sends a code by mail. If nobody has this address, the next step shows the terms for a new
 * account.
 */
export const askForEmailCode =
  (email: string): Road =>
  async (dispatch) => {
    const owner = { email, type: TYPE_EMAIL };
    try {
      const secret = await dispatch(LoginEmail(email));
      dispatch(updateUser(owner));
      return { secret, step: Step.emailCode };
    } catch (failure) {
      if (typeOf(failure) !== 'USER_NOT_FOUND') {
        return {
          isRefused: typeOf(failure) === 'INVALID_FORMAT',
          hasNoAnswer: meaningOf(failure) === 'noAnswer',
        };
      }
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
  (email: string): Road =>
  async (dispatch) => {
    try {
      return { secret: await dispatch(LoginEmail(email)), step: Step.emailCode };
    } catch (failure) {
      // Elsewhere the next step shows what this means. Here the press would seem to do nothing.
      if (typeOf(failure) === 'USER_NOT_FOUND') {
        const where = ['loginActionsEmail', 'LoginRegisterEmail', ALERT_LAYOUT_SIGNIN];
        await dispatch(errorCheck([failure, ...where]));
      }
      return {};
    }
  };

/** Creates a new account for an address, whose owner must then type the code. */
export const registerAddress =
  (email: string): Road =>
  async (dispatch) => {
    const sendCode = dispatch(RegisterEmail(email)).catch((failure) => {
      if (typeOf(failure) !== 'EMAIL_ALREADY_EXISTS') throw failure;
      return dispatch(LoginEmail(email));
    });
    return sendCode.then(
      (secret) => ({ secret, step: Step.emailCode }),
      (failure) => ({ hasNoAnswer: meaningOf(failure) === 'noAnswer' }),
    );
  };

const replaceCode =
  (email: string): Road =>
  async (dispatch, getState) => {
    const isNew = getState().tmpUser.user.flow === 'register';
    const turn = await dispatch(isNew ? registerAddress(email) : askForEmailCode(email));
    return { ...turn, hasNewCode: !!turn.secret };
  };

/** Checks a code from a mail. An account without a verified phone number must then add one. */
export const redeemEmailCode =
  (email: string, code: string, secret: string | false): Road =>
  async (dispatch, getState) => {
    // The secret in the record is still there after a restart.
    const verifier = getState().tmpUser.user.secret || secret || '';
    try {
      const { data } = await dispatch(validateEmail(email, code, verifier));
      const phone = data.accounts?.find(({ type }) => type === TYPE_PHONE);
      return phone?.verified ? dispatch(enterVerified()) : { step: Step.phone };
    } catch (failure) {
      if (meaningOf(failure) === 'noAnswer') return { hasNoAnswer: true };
      if (typeOf(failure) === 'CODE_USED') return dispatch(replaceCode(email));
      const step = typeOf(failure) === 'ACCEPTED_TERMS_OUTDATED' ? Step.terms : undefined;
      return { isRefused: true, step };
    }
  };

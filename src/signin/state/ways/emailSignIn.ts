import {
  submitLoginEmail,
  submitRegisterEmail,
  submitValidateEmail,
} from '@/backend/accounts/accountClient';
import { TrackAction } from '@/backend/accounts/tracking';
import { genSHA256 } from '@/backend/http/envelope';
import { TYPE_EMAIL } from '@/core/contest/appActions';
import { genDeviceID } from '@/core/contest/deviceId';
import type { Action, Thunk } from '@/core/store/actions';
import { Failure, failureCode, meaningOf, renamed } from '@/core/values/failures';
import { failSignIn, type FailureRules, type Rule } from '../failSignIn';
import { tavoLogin } from '../session/tavoLogin';
import { updateUser, type SignInRecord } from '../tmpUserActions';

/** The sign-in has its own layout for prompts. */
export const ALERT_LAYOUT_SIGNIN = 2;

const AREA = 'loginActionsEmail';

const noAddress: Rule = { as: 'INVALID_FORMAT', isQuiet: true };

const loginRules: FailureRules = {
  INVALID_EMAIL_FORMAT: noAddress,
  DOMAIN_NOT_ALLOWED: noAddress,
  INVALID_INPUT: noAddress,
  INVALID_REQUEST: { as: 'EMAIL_INVALID_REQUEST' },
  TOO_MANY_REQUESTS: { as: 'EMAIL_TOO_MANY_REQUESTS' },
  USER_NOT_FOUND: { isQuiet: true, update: { flow: 'register' } },
};

const registrationRules: FailureRules = {
  EMAIL_ALREADY_EXISTS: { isQuiet: true },
  INVALID_EMAIL_FORMAT: { as: 'EMAIL_INVALID_REQUEST' },
  DOMAIN_NOT_ALLOWED: { as: 'EMAIL_INVALID_REQUEST' },
  INVALID_REQUEST: { as: 'EMAIL_INVALID_REQUEST' },
  INVALID_INPUT: { as: 'EMAIL_INVALID_INPUT' },
  TOO_MANY_REQUESTS: { as: 'EMAIL_TOO_MANY_REQUESTS' },
  SOCIAL_ID_ALREADY_EXISTS: { as: 'SOCIAL_ID_ALREADY_EXISTS_EMAIL' },
};

const codeRules: FailureRules = {
  CODE_USED: { isQuiet: true },
  INVALID_SECRET: { isQuiet: true },
  INVALID_REQUEST: { isQuiet: true },
  INVALID_INPUT: { isQuiet: true },
};

type Challenge = { email: string; challenge: string; challengeMethod: 'S256' };

/**
 * Sends a code by mail that only this device can use. Returns the secret that must be sent with the
 * code.
 */
const askForCode =
  (
    email: string,
    flow: 'login' | 'register',
    submit: (body: Challenge) => Promise<unknown>,
    rules: FailureRules,
  ): Thunk<Promise<string>> =>
  async (dispatch) => {
    const secret = genDeviceID();
    dispatch(updateUser({ secret, secretAt: Date.now() }));
    try {
      await submit({ email, challenge: genSHA256(secret), challengeMethod: 'S256' });
    } catch (failure) {
      return dispatch(
        failSignIn(failure, rules, [AREA, 'LoginRegisterEmail', ALERT_LAYOUT_SIGNIN]),
      );
    }
    dispatch(updateUser({ flow, secret, triedCode: null }));
    return secret;
  };

export const LoginEmail = (email: string): Thunk<Promise<string>> =>
  askForCode(email, 'login', (body) => submitLoginEmail(body, {}), loginRules);

export const RegisterEmail =
  (email: string): Thunk<Promise<string>> =>
  (dispatch, getState) => {
    const approvedTermsVersion = getState().app.termsVersion;
    const submit = (body: Challenge) => submitRegisterEmail({ ...body, approvedTermsVersion }, {});
    return dispatch(askForCode(email, 'register', submit, registrationRules));
  };

/**
 * Exchanges a code for tokens. The service takes each code only once, so `triedCode` remembers the
 * last code. If the service has taken that code (`isTaken`), its tokens are in `tmpUser.user`, and
 * the same code needs no call. If the answer was lost, the code may be used up. If the service then
 * refuses the same code, this rejects with CODE_USED.
 */
const redeemCode =
  (email: string, code: string, challengeVerifier: string): Thunk<Promise<SignInRecord>> =>
  async (dispatch, getState) => {
    const { triedCode, ...held } = getState().tmpUser.user;
    const isSame = triedCode?.code === code;
    if (isSame && triedCode.isTaken) {
      return { type: TYPE_EMAIL, accessToken: held.accessToken, refreshToken: held.refreshToken };
    }
    // Store the code before the call. If the app is closed during the call, the next try must know
    // that this code may be used up.
    dispatch(updateUser({ triedCode: { code, isTaken: false } }));
    try {
      const { accessToken, refreshToken } = await submitValidateEmail(
        { email, code, challengeVerifier },
        {},
      );
      // An answer without tokens is no use, but the service has now used up the code. So treat the
      // answer as lost.
      if (!accessToken || !refreshToken) throw new Failure();
      TrackAction('brakko_login_email');
      const user = { type: TYPE_EMAIL, accessToken, refreshToken };
      dispatch(updateUser({ ...user, triedCode: { code, isTaken: true } }));
      return user;
    } catch (failure) {
      if (isSame && failureCode(failure) === 'INVALID_CODE') {
        throw renamed(failure, 'CODE_USED');
      }
      // Forget the code only after a clear refusal. After any other failure, the service may have
      // used up the code, and refuse it at the next try. Then the viewer must read that the code is
      // used up, not that it is wrong.
      if (meaningOf(failure) === 'no') dispatch(updateUser({ triedCode: null }));
      throw failure;
    }
  };

/** Checks the code from the mail, and reads the account to which it belongs. */
export const validateEmail =
  (email: string, code: string, challengeVerifier: string): Thunk<Promise<Action<SignInRecord>>> =>
  async (dispatch) => {
    try {
      const user = await dispatch(redeemCode(email, code, challengeVerifier));
      return dispatch(updateUser(await dispatch(tavoLogin(user))));
    } catch (failure) {
      return dispatch(failSignIn(failure, codeRules, [AREA, 'validateEmail', ALERT_LAYOUT_SIGNIN]));
    }
  };

import { submitLoginAP, submitRegisterAP } from '@/backend/accounts/accountClient';
import { TYPE_AP } from '@/core/contest/appActions';
import { hideLoader } from '@/core/life/lifeActions';
import type { Thunk } from '@/core/store/actions';
import { globalStore } from '@/core/store/globalStore';
import { failureCode, failureMessage } from '@/core/values/failures';
import { apple } from '@/device/identity/apple';
import { failSignIn, type FailureRules } from '../failSignIn';
import { logout } from '../session/logout';
import { tmpCleanup, updateUser, type SignInRecord } from '../tmpUserActions';
import { dialogFailure, endLogin, enterWithIdentity, registerWithIdentity } from './identitySignIn';

const AREA = 'loginActionsApple';
// The beginning of `appleCancellation`, in lower case. `apple.signIn` fails with that text when the
// person closes Apple's dialog.
const CANCELLATION = 'the operation couldn’t be completed. (com.apple.authenticati';

const TOLD: Record<string, string> = {
  INVALID_REQUEST: 'INVALID_REQUEST_SOCIAL',
  INVALID_EXTERNAL_TOKEN: 'INVALID_EXTERNAL_TOKEN_AP',
};

const registrationRules: FailureRules = {
  CANCELED: { isQuiet: true },
  INVALID_EXTERNAL_TOKEN: { as: 'INVALID_EXTERNAL_TOKEN_AP' },
  SOCIAL_ID_ALREADY_EXISTS: { isQuiet: true, update: { flow: 'login' } },
  USER_NOT_FOUND: { isQuiet: true, update: { flow: 'login' } },
};

/** Whether a token hasn't expired yet. */
function isAhead(token: string): boolean {
  try {
    const claims = token.split('.')[1].replace(/-/g, '+').replace(/_/g, '/');
    return JSON.parse(atob(claims)).exp > Date.now() / 1000;
  } catch {
    return false;
  }
}

/**
 * Apple tells the name and the address only at the first try. So later tries take them from the
 * stored record of this sign-in.
 */
const getApUser = (): Thunk<Promise<SignInRecord>> => async (_dispatch, getState) => {
  const { user } = getState().tmpUser;
  if (user.apToken && isAhead(user.apToken)) return user;
  try {
    const { identityToken, email, givenName, familyName } = await apple.signIn();
    return {
      email: email ?? user.email,
      firstName: givenName ?? user.firstName,
      lastName: familyName ?? user.lastName,
      apToken: identityToken,
    };
  } catch (failure) {
    // Sign out with the store's `dispatch`. This thunk's own `dispatch` throws once the viewer has
    // left the step, and would stop the sign-out halfway.
    void globalStore.dispatch(logout());
    throw dialogFailure(failure, failureMessage(failure).toLowerCase().includes(CANCELLATION));
  }
};

export const loginAp = (): Thunk<Promise<unknown>> => async (dispatch) => {
  try {
    const identity = await dispatch(getApUser());
    dispatch(tmpCleanup());
    dispatch(updateUser({ ...identity, type: TYPE_AP }));
    const reply = await submitLoginAP({ externalToken: identity.apToken }, {});
    return await dispatch(enterWithIdentity(reply, TYPE_AP));
  } catch (failure) {
    await dispatch(endLogin(failure, TOLD[failureCode(failure)] ?? failure, [AREA, 'loginAp']));
    return false;
  }
};

export const registerAp = (): Thunk<Promise<true>> => async (dispatch, getState) => {
  const approvedTermsVersion = getState().app.termsVersion;
  try {
    const { apToken: externalToken } = await dispatch(getApUser());
    const reply = await submitRegisterAP({ externalToken, approvedTermsVersion }, {});
    return await dispatch(registerWithIdentity(reply, TYPE_AP));
  } catch (failure) {
    dispatch(hideLoader());
    return dispatch(failSignIn(failure, registrationRules, [AREA, 'registerAp']));
  }
};

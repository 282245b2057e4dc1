/*
 * Signs a viewer in or registers them by way of Google's dialog. Both ways ask the dialog for an
 * identity, send its `idToken` to the account service as `externalToken`, and pass the reply to
 * the steps that Google and Apple share. A failure goes through `endLogin` after a login, and
 * through `failSignIn` with the rules below after a registration. If the dialog itself fails, the
 * viewer is also signed out of Google and of the app.
 */
import { submitLoginGO, submitRegisterGO } from '@/backend/accounts/accountClient';
import { TYPE_GO } from '@/core/contest/appActions';
import { hideLoader } from '@/core/life/lifeActions';
import { build } from '@/core/settings/build';
import { DEFAULTS } from '@/core/settings/defaults';
import type { Thunk } from '@/core/store/actions';
import { globalStore } from '@/core/store/globalStore';
import { failureCode, failureMessage } from '@/core/values/failures';
import { google } from '@/device/identity/google';
import type { GoogleIdentity } from '@/device/identity/google.types';
import { asksForTerms, failSignIn, type FailureRules } from '../failSignIn';
import { logout } from '../session/logout';
import { tmpCleanup, updateUser } from '../tmpUserActions';
import { dialogFailure, endLogin, enterWithIdentity, registerWithIdentity } from './identitySignIn';

const AREA = 'loginActionsGoogle';
/**
 * Keep these in lower case: `isCancelled` lowers the message before it searches, so a capital here
 * would never match.
 */
const CANCELLATIONS = ['the user canceled the sign in request', 'sign in action cancelled'];

/**
 * Changes only what the prompt tells. `endLogin` still gets the original failure, because it
 * decides by that failure's own code. A code without an entry falls back to the failure itself.
 */
const TOLD: Record<string, string> = {
  INVALID_REQUEST: 'INVALID_REQUEST_SOCIAL',
  INVALID_EXTERNAL_TOKEN: 'INVALID_EXTERNAL_TOKEN_GO',
  INVALID_TOKEN: 'INVALID_EXTERNAL_TOKEN_GO',
};

const registrationRules: FailureRules = {
  CANCELED: { isQuiet: true },
  INVALID_EXTERNAL_TOKEN: { as: 'INVALID_EXTERNAL_TOKEN_GO' },
  SOCIAL_ID_ALREADY_EXISTS: { isQuiet: true, update: { flow: 'login' } },
};

const isCancelled = (failure: unknown): boolean =>
  CANCELLATIONS.some((words) => failureMessage(failure).toLowerCase().includes(words));

const getGoUser =
  (isSamePerson: boolean): Thunk<Promise<GoogleIdentity>> =>
  async () => {
    try {
      return await google.signIn(DEFAULTS.webClientID, build.googleIosClientId, isSamePerson);
    } catch (failure) {
      void google.signOut();
      // Not the thunk's own `dispatch`: it throws once the viewer leaves this step, and signing out
      // must go on.
      void globalStore.dispatch(logout());
      // When the viewer closed the dialog, this is the one shared `CANCELED` object. `endLogin`
      // compares it by identity, so don't wrap or copy it on the way.
      throw dialogFailure(failure, isCancelled(failure));
    }
  };

/**
 * Signs in with Google. If there is no account, or the dialog was closed, this resolves with the
 * failure, and `stepAfter` handles it. Set `isSamePerson` if the viewer has just answered Google's
 * dialog: usually it doesn't open again then.
 */
export const loginGo =
  (isSamePerson = false): Thunk<Promise<unknown>> =>
  async (dispatch) => {
    dispatch(tmpCleanup());
    try {
      const identity = await dispatch(getGoUser(isSamePerson));
      const { idToken: externalToken, email } = identity;
      dispatch(updateUser({ ...identity, type: TYPE_GO }));
      // Without an address, the spread adds nothing, so the body has no `email` key at all.
      const reply = await submitLoginGO({ externalToken, ...(email && { email }) }, {});
      return await dispatch(enterWithIdentity(reply, TYPE_GO));
    } catch (failure) {
      const told = TOLD[failureCode(failure)] ?? failure;
      if (told === 'INVALID_EXTERNAL_TOKEN_GO') void google.signOut();
      return dispatch(endLogin(failure, told, [AREA, 'loginGo'])).then(
        () => false,
        (outcome) => {
          // Only a failure with a code that doesn't ask for terms becomes a result, such as
          // CANCELED or USER_NOT_FOUND. A lost answer has no code, so it still rejects.
          if (asksForTerms(outcome) || !failureCode(outcome)) throw outcome;
          return outcome;
        },
      );
    }
  };

export const registerGo = (): Thunk<Promise<true>> => async (dispatch, getState) => {
  const approvedTermsVersion = getState().app.termsVersion;
  try {
    const { idToken: externalToken } = await dispatch(getGoUser(true));
    const reply = await submitRegisterGO({ externalToken, approvedTermsVersion }, {});
    return await dispatch(registerWithIdentity(reply, TYPE_GO));
  } catch (failure) {
    // `endLogin` hides the loader for a login. A registration doesn't pass through it, so it must
    // do that here.
    dispatch(hideLoader());
    return dispatch(failSignIn(failure, registrationRules, [AREA, 'registerGo']));
  }
};

import { wait } from '@/core/values/wait';
import { TYPE_AP, TYPE_GO } from '@/core/contest/appActions';
import { failureCode } from '@/core/values/failures';
import { google } from '@/device/identity/google';
import { loginAp, registerAp } from '../../state/ways/appleSignIn';
import { loginGo, registerGo } from '../../state/ways/googleSignIn';
import { stepAfter } from '../../state/rules/stepAfter';
import { enterContest } from './enterContest';
import type { Road } from './Road';

const providers = {
  [TYPE_GO]: { signIn: loginGo, register: registerGo },
  [TYPE_AP]: { signIn: loginAp, register: registerAp },
};
export type Provider = keyof typeof providers;

export const loginWith =
  (provider: Provider): Road =>
  async (dispatch) => ({ step: stepAfter(await dispatch(providers[provider].signIn())) });

/**
 * Google needs a moment to forget the last person. Otherwise it would sign them in again without
 * asking.
 */
const FORGETTING = 1000;

export const enterWithGoogle = (): Road => async (dispatch) => {
  void google.signOut();
  await wait(FORGETTING);
  return dispatch(loginWith(TYPE_GO));
};

export const enterWithApple = (): Road => loginWith(TYPE_AP);

/** Creates an account for a person from Google or Apple. */
export const registerWith =
  (provider: Provider): Road =>
  async (dispatch, getState) => {
    try {
      await dispatch(providers[provider].register());
    } catch (failure) {
      // The person has an account already.
      if (failureCode(failure) === 'SOCIAL_ID_ALREADY_EXISTS') return dispatch(loginWith(provider));
      throw failure;
    }
    return dispatch(enterContest(getState().tmpUser.user));
  };

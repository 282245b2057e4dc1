import { TYPE_AP, TYPE_GO } from '@/core/contest/appActions';
import type { Thunk } from '@/core/store/actions';
import { failureCode } from '@/core/values/failures';
import { loginAp, registerAp } from '../../state/ways/appleSignIn';
import { loginGo, registerGo } from '../../state/ways/googleSignIn';
import { stepAfter } from '../../state/rules/stepAfter';
import { enterContest } from './enterContest';
import type { StepAction } from './StepAction';

const registrations = { [TYPE_GO]: registerGo, [TYPE_AP]: registerAp };
export type Provider = keyof typeof registrations;

const enterWith =
  (signIn: Thunk<Promise<unknown>>): StepAction =>
  async (dispatch) => ({ step: stepAfter(await dispatch(signIn)) });

export const enterWithGoogle = (): StepAction => enterWith(loginGo());

export const enterWithApple = (): StepAction => enterWith(loginAp());

/**
 * Signs in somebody who has already answered Google's or Apple's dialog. Usually the dialog doesn't
 * open again: `true` asks Google to skip it, and `loginAp` uses Apple's stored token.
 */
export const loginWith = (provider: Provider): StepAction =>
  enterWith(provider === TYPE_GO ? loginGo(true) : loginAp());

/** Creates an account for somebody who signs in with Google or Apple. */
export const registerWith =
  (provider: Provider): StepAction =>
  async (dispatch, getState) => {
    try {
      await dispatch(registrations[provider]());
    } catch (failure) {
      if (failureCode(failure) === 'SOCIAL_ID_ALREADY_EXISTS') return dispatch(loginWith(provider));
      throw failure;
    }
    return dispatch(enterContest(getState().tmpUser.user));
  };

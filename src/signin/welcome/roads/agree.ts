import { TYPE_AP, TYPE_EMAIL, TYPE_GO } from '@/core/contest/appActions';
import { meaningOf } from '@/core/values/failures';
import { acceptedNewTerms } from '../../state/terms/acceptedNewTerms';
import { requestPalvoProfile } from '../../state/requestPalvoProfile';
import { Step } from '../../state/Step';
import { tmpCleanup } from '../../state/tmpUserActions';
import { enterContest } from './enterContest';
import type { Road } from './Road';
import { askForEmailCode, registerAddress } from './withEmail';
import { loginWith, registerWith } from './withIdentity';

/** Begins a new sign-in: with a new code, or with the choice between Google, Apple and a mail. */
const signInAgain = (): Road => async (dispatch, getState) => {
  const { type, email } = getState().tmpUser.user;
  if (type === TYPE_EMAIL && email) return dispatch(askForEmailCode(email));
  dispatch(tmpCleanup());
  return { step: Step.method };
};

const agreeToNewTerms = (): Road => async (dispatch, getState) => {
  try {
    await dispatch(acceptedNewTerms());
  } catch (failure) {
    // An earlier press has renewed the tokens, but the new ones were lost on their way.
    if (meaningOf(failure) === 'signIn') return dispatch(signInAgain());
    throw failure;
  }
  const record = await dispatch(requestPalvoProfile());
  return dispatch(enterContest(record ?? getState().tmpUser.user));
};

/**
 * Accepts the terms, for an account that must agree again or for a new one, which is created here.
 */
export const agree = (): Road => async (dispatch, getState) => {
  const { needTerms, type, email, flow } = getState().tmpUser.user;
  // Also once they are accepted: the viewer is still here because a later answer was lost.
  if (needTerms !== undefined) return dispatch(agreeToNewTerms());
  if (type === TYPE_EMAIL && email) return dispatch(registerAddress(email));
  if (type !== TYPE_GO && type !== TYPE_AP) return {};
  // An earlier press may have found out that there is an account.
  return dispatch(flow === 'register' ? registerWith(type) : loginWith(type));
};

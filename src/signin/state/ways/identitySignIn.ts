import { saveUserData } from '@/backend/accounts/sharedLogin';
import { errorCheck } from '@/backend/errorCheck';
import type { TYPE_AP, TYPE_GO } from '@/core/contest/appActions';
import { hideLoader } from '@/core/life/lifeActions';
import type { Thunk } from '@/core/store/actions';
import { Failure, failureCode } from '@/core/values/failures';
import { asksForTerms, failSignIn, type Where } from '../failSignIn';
import { requestPalvoProfile } from '../requestPalvoProfile';
import { login } from '../session/login';
import { tavoLogin } from '../session/tavoLogin';
import { getTerms } from '../terms/getTerms';
import { updateUser, type SignInRecord } from '../tmpUserActions';

type Provider = typeof TYPE_GO | typeof TYPE_AP;

/** The error codes for a person whom the account service or the contest doesn't know. */
const UNKNOWN = ['USER_NOT_FOUND', 'USER_NOT_FOUND_KVINTO', 'SOCIAL_USER_NOT_FOUND'];

/** Reads the account of somebody who signs in with Google or Apple. */
const takeAccount =
  (reply: SignInRecord, type: Provider, fields: SignInRecord = {}): Thunk =>
  async (dispatch) => {
    dispatch(updateUser({ ...reply, type }));
    const account = await dispatch(tavoLogin({ ...reply, type }));
    dispatch(updateUser({ ...account, ...fields }));
    void saveUserData(account);
  };

/** Signs the viewer in. Rejects if their account hasn't accepted the latest terms. */
export const enter = (): Thunk<Promise<unknown>> => async (dispatch, getState) => {
  const signingIn = () => getState().tmpUser.user;
  const hasAgreed = () => signingIn().termsVersion === getState().app.termsVersion;
  // The viewer may have accepted newer terms than this app has read. So read the latest before
  // asking for consent.
  if (!hasAgreed()) await getTerms().catch(() => undefined);
  if (!hasAgreed()) throw new Failure({ type: 'ACCEPTED_TERMS_OUTDATED' });
  await dispatch(requestPalvoProfile());
  return dispatch(login(signingIn()));
};

export const enterWithIdentity =
  (reply: SignInRecord, type: Provider): Thunk<Promise<unknown>> =>
  async (dispatch) => {
    await dispatch(takeAccount(reply, type, { flow: 'login' }));
    return dispatch(enter());
  };

export const registerWithIdentity =
  (reply: SignInRecord, type: Provider): Thunk<Promise<true>> =>
  async (dispatch) => {
    await dispatch(takeAccount(reply, type));
    await dispatch(requestPalvoProfile());
    return true;
  };

/** The failure when the dialog of Google or Apple was closed. */
const CANCELED = new Failure({ type: 'CANCELED' });

/**
 * Turns an error of Google's or Apple's dialog into a failure that the sign-in handles. Unless the
 * viewer has closed the dialog, the error counts as a call without an answer.
 */
export const dialogFailure = (cause: unknown, isCancelled: boolean): Failure =>
  isCancelled ? CANCELED : new Failure({ cause });

/**
 * Call it when a login with Google, Apple or another app's tokens has failed. It shows `told` in a
 * prompt. But if the dialog was closed, a call had no answer, or the viewer must first register or
 * accept terms, it shows no prompt and rejects: the sign-in sheet handles these cases itself.
 */
export const endLogin =
  (failure: unknown, told: unknown, where: Where): Thunk =>
  async (dispatch) => {
    dispatch(hideLoader());
    if (failure === CANCELED) throw failure;
    if (UNKNOWN.includes(failureCode(failure))) {
      dispatch(updateUser({ flow: 'register' }));
      throw failure;
    }
    if (asksForTerms(failure)) await dispatch(failSignIn(failure, {}, where));
    if (!(await dispatch(errorCheck([told, ...where])))) throw failure;
  };

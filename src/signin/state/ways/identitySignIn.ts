import { saveUserData } from '@/backend/accounts/sharedLogin';
import { errorCheck } from '@/backend/errorCheck';
import type { TYPE_AP, TYPE_GO } from '@/core/contest/appActions';
import { hideLoader } from '@/core/life/lifeActions';
import type { Thunk } from '@/core/store/actions';
import { Failure, failureCode } from '@/core/values/failures';
import { failSignIn, outdatedTerms, type Where } from '../failSignIn';
import { requestPalvoProfile } from '../requestPalvoProfile';
import { login } from '../session/login';
import { tavoLogin } from '../session/tavoLogin';
import { updateUser, type SignInRecord } from '../tmpUserActions';

type Provider = typeof TYPE_GO | typeof TYPE_AP;

/** The error codes for a person whom the account service or the contest doesn't know. */
const UNKNOWN = ['USER_NOT_FOUND', 'USER_NOT_FOUND_KVINTO', 'SOCIAL_USER_NOT_FOUND'];

/** Reads the account of a person from Google or Apple. */
const takeAccount =
  (reply: SignInRecord, type: Provider, fields: SignInRecord = {}): Thunk =>
  async (dispatch) => {
    dispatch(updateUser({ ...reply, type }));
    const account = await dispatch(tavoLogin({ ...reply, type }));
    dispatch(updateUser({ ...account, ...fields }));
    void saveUserData(account);
  };

/**
 * Enters the app, unless the account has accepted another version of the terms than `termsVersion`.
 */
export const enter =
  (termsVersion: number): Thunk<Promise<unknown>> =>
  async (dispatch, getState) => {
    const signingIn = () => getState().tmpUser.user;
    if (signingIn().termsVersion !== termsVersion)
      throw new Failure({ type: 'ACCEPTED_TERMS_OUTDATED' });
    await dispatch(requestPalvoProfile());
    return dispatch(login(signingIn()));
  };

export const enterWithIdentity =
  (reply: SignInRecord, type: Provider, termsVersion: number): Thunk<Promise<unknown>> =>
  async (dispatch) => {
    await dispatch(takeAccount(reply, type, { flow: 'login' }));
    return dispatch(enter(termsVersion));
  };

export const registerWithIdentity =
  (reply: SignInRecord, type: Provider): Thunk<Promise<true>> =>
  async (dispatch) => {
    await dispatch(takeAccount(reply, type));
    await dispatch(requestPalvoProfile());
    return true;
  };

/** The failure when the dialog of Google or Apple was closed. */
export const CANCELED = new Failure({ type: 'CANCELED' });

/**
 * Ends a login without a code that has failed. It rejects with what the sign-in sheet can handle: a
 * closed dialog, or somebody who must register or accept terms first. For any other failure the
 * viewer sees `told`, if it is set.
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
    if (outdatedTerms[failureCode(failure)])
      await dispatch(failSignIn(failure, outdatedTerms, where));
    await dispatch(errorCheck([told, ...where]));
  };

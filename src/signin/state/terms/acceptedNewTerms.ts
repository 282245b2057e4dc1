import {
  endApproval,
  requestTermsStatus,
  submitTermsAccepted,
} from '@/backend/accounts/accountClient';
import { refreshTavoToken } from '@/backend/http/renewal';
import { submitKvintoTermsAccepted } from '@/backend/http/requests';
import { termsAnswered } from '@/backend/unfinished/unfinishedSlice';
import { viewerId } from '@/backend/user/currentUser';
import { updateUserKvintoTerms } from '@/backend/user/userEvents';
import { TYPE_EMAIL } from '@/core/contest/appActions';
import type { Thunk } from '@/core/store/actions';
import { meaningOf, renamed } from '@/core/values/failures';
import { asksForTerms } from '../failSignIn';
import { tavoLogin } from '../session/tavoLogin';
import { newTokensTmp, updateUser } from '../tmpUserActions';

/**
 * Tells the contest's service that the viewer has accepted its terms. The sign-in doesn't wait for
 * the answer. When it comes, the viewer may be signed in already, or somebody else may be.
 */
const acceptKvintoTerms =
  (termsKvintoVersion: number): Thunk =>
  async (dispatch, getState) => {
    await submitKvintoTermsAccepted(getState().tmpUser.user, termsKvintoVersion);
    const userId = viewerId(getState());
    if (!userId) dispatch(updateUser({ termsKvintoVersion }));
    else if (getState().unfinished.agreed[userId]?.termsKvintoVersion === termsKvintoVersion)
      dispatch(updateUserKvintoTerms(userId, termsKvintoVersion));
  };

const acceptAccountTerms =
  (version: number): Thunk =>
  async (_dispatch, getState) => {
    const { user } = getState().tmpUser;
    try {
      await submitTermsAccepted(user, version);
    } catch (failure) {
      if (meaningOf(failure) !== 'no') throw failure;
      // The terms may be accepted already: on another device, or by a call whose answer was lost.
      const status = await requestTermsStatus(user).catch(() => null);
      if (!status?.isLatest) throw failure;
    }
  };

/**
 * Accepts the new terms of the account and of the contest for the person who is signing in. Then
 * reads the account, which wasn't possible before.
 */
export const acceptedNewTerms = (): Thunk<Promise<unknown>> => async (dispatch, getState) => {
  const { termsVersion, termsKvintoVersion } = getState().app;
  const signingIn = () => getState().tmpUser.user;
  dispatch(acceptKvintoTerms(termsKvintoVersion)).catch(() => undefined);
  try {
    // `needTerms` is 0 if an earlier press has accepted the terms, but a later call has failed.
    // Then don't accept the terms again, but go on with the renewal of the tokens. If the answer
    // to the last renewal was lost, the service refuses this one, and the viewer signs in anew.
    if (signingIn().needTerms !== 0) await dispatch(acceptAccountTerms(termsVersion));
    dispatch(updateUser({ needTerms: 0 }));
    const { userId, refreshToken: oldRefreshToken } = signingIn();
    const pair = await refreshTavoToken(signingIn());
    dispatch(updateUser({ termsVersion }));
    const user = await dispatch(newTokensTmp({ ...pair, oldRefreshToken, userId }));
    const account = await dispatch(tavoLogin({ ...user, type: user.type ?? TYPE_EMAIL }));
    // Only now is it known whose account this is. If the device remembers a guardian's approval for
    // this viewer, forget it: it was for the old terms.
    endApproval(account);
    if (account.userId) dispatch(termsAnswered({ userId: account.userId, termsKvintoVersion }));
    return dispatch(updateUser(account));
  } catch (failure) {
    if (!asksForTerms(failure)) throw failure;
    dispatch(updateUser({ needTerms: 1 }));
    throw renamed(failure, 'ACCEPTED_TERMS_OUTDATED');
  }
};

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

/** Not waited for, so its answer may come when the viewer is in already, or the next one is. */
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
      // They were accepted on another device, or the answer to that was lost.
      const status = await requestTermsStatus(user).catch(() => null);
      if (!status?.isLatest) throw failure;
    }
  };

/**
 * Accepts both terms for the person who is signing in, and reads the account, which is possible
 * now.
 */
export const acceptedNewTerms = (): Thunk<Promise<unknown>> => async (dispatch, getState) => {
  const { termsVersion, termsKvintoVersion } = getState().app;
  const signingIn = () => getState().tmpUser.user;
  dispatch(acceptKvintoTerms(termsKvintoVersion)).catch(() => undefined);
  try {
    // An earlier press may have got further. Its tokens may have ended, which only a renewal tells.
    if (signingIn().needTerms !== 0) await dispatch(acceptAccountTerms(termsVersion));
    dispatch(updateUser({ needTerms: 0 }));
    const { userId, refreshToken: oldRefreshToken } = signingIn();
    const pair = await refreshTavoToken(signingIn());
    dispatch(updateUser({ termsVersion }));
    const user = await dispatch(newTokensTmp({ ...pair, oldRefreshToken, userId }));
    const account = await dispatch(tavoLogin({ ...user, type: user.type ?? TYPE_EMAIL }));
    // Only the account tells who this is. The device may remember a guardian's yes to the old terms.
    endApproval(account);
    if (account.userId) dispatch(termsAnswered({ userId: account.userId, termsKvintoVersion }));
    return dispatch(updateUser(account));
  } catch (failure) {
    if (!asksForTerms(failure)) throw failure;
    dispatch(updateUser({ needTerms: 1 }));
    throw renamed(failure, 'ACCEPTED_TERMS_OUTDATED');
  }
};

/*
 * Trades the refresh token of a stored login for new tokens, and gathers what it learns in
 * `tmpUser` until `enter` completes the sign-in. Each answer must be stored before the next call,
 * which reads the user from there. A failure at any step goes to `endLogin`, and the thunk then
 * resolves with `undefined`.
 */
import { requestTermsStatus, submitLoginShared } from '@/backend/accounts/accountClient';
import { saveUserData, type SharedLoginRecord } from '@/backend/accounts/sharedLogin';
import type { Thunk } from '@/core/store/actions';
import { TYPE_EMAIL } from '@/core/contest/appActions';
import { endLogin, enter } from '../ways/identitySignIn';
import { tmpCleanup, updateUser } from '../tmpUserActions';

/**
 * Signs in without a code, with the login of another app of the maker.
 * @public No screen offers it today.
 */
export const loginShared =
  (entry: SharedLoginRecord): Thunk<Promise<unknown>> =>
  async (dispatch, getState) => {
    // A function, because each `updateUser` changes the stored user: a copy taken here would lack
    // the new tokens.
    const signingIn = () => getState().tmpUser.user;
    const { userName: username, tavoId: userId } = entry;
    dispatch(tmpCleanup());
    dispatch(updateUser({ ...entry, username, userId, type: TYPE_EMAIL, flow: 'login' }));
    try {
      const reply = await submitLoginShared({ refreshToken: entry.refreshToken });
      const { accessToken, refreshToken } = reply;
      dispatch(updateUser({ accessToken, refreshToken }));
      const { acceptedTermsVersion } = await requestTermsStatus(signingIn());
      dispatch(updateUser({ termsVersion: acceptedTermsVersion }));
      void saveUserData(signingIn());
      // Without `await`, a rejection of `enter` would bypass the `catch` below.
      return await dispatch(enter());
    } catch (failure) {
      await dispatch(endLogin(failure, failure, ['loginActionsShared', 'loginShared']));
      return undefined;
    }
  };

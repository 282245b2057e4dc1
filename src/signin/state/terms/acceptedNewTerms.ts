import { endApproval, submitTermsAccepted } from '@/backend/accounts/accountClient';
import { refreshTavoToken } from '@/backend/http/renewal';
import { submitKvintoTermsAccepted } from '@/backend/http/requests';
import { TYPE_EMAIL } from '@/core/contest/appActions';
import type { Thunk } from '@/core/store/actions';
import { failureCode, renamed } from '@/core/values/failures';
import { tavoLogin } from '../session/tavoLogin';
import { newTokensTmp, updateUser } from '../tmpUserActions';

const OUTDATED = ['ACCEPTED_TERMS_OUTDATED', 'NOT_ACCEPTED_TERMS'];

/**
 * Accepts both terms for the person who is signing in, and reads the account, which is possible
 * now.
 */
export const acceptedNewTerms = (): Thunk<Promise<unknown>> => async (dispatch, getState) => {
  const { termsVersion, termsKvintoVersion } = getState().app;
  const signingIn = () => getState().tmpUser.user;
  submitKvintoTermsAccepted(signingIn(), termsKvintoVersion)
    .then(() => dispatch(updateUser({ termsKvintoVersion })))
    .catch(() => undefined);
  try {
    // An earlier press may have got further. Its tokens may have ended, which only a renewal tells.
    if (signingIn().needTerms !== 0) await submitTermsAccepted(signingIn(), termsVersion);
    dispatch(updateUser({ needTerms: 0 }));
    const { userId, refreshToken: oldRefreshToken } = signingIn();
    const pair = await refreshTavoToken(signingIn());
    dispatch(updateUser({ termsVersion }));
    const user = await dispatch(newTokensTmp({ ...pair, oldRefreshToken, userId }));
    const account = await dispatch(tavoLogin({ ...user, type: user.type ?? TYPE_EMAIL }));
    // Only the account tells who this is. The device may remember a guardian's yes to the old terms.
    endApproval(account);
    return dispatch(updateUser(account));
  } catch (failure) {
    if (!OUTDATED.includes(failureCode(failure))) throw failure;
    dispatch(updateUser({ needTerms: 1 }));
    throw renamed(failure, 'ACCEPTED_TERMS_OUTDATED');
  }
};

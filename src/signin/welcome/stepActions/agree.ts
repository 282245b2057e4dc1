import { errorCheck } from '@/backend/errorCheck';
import { TYPE_AP, TYPE_EMAIL, TYPE_GO } from '@/core/contest/appActions';
import { failureCode, meaningOf } from '@/core/values/failures';
import { wait } from '@/core/values/wait';
import { requestPalvoProfile } from '../../state/requestPalvoProfile';
import { lacksPhone } from '../../state/rules/confirmedPhone';
import { stepAfter } from '../../state/rules/stepAfter';
import { Step } from '../../state/Step';
import { acceptedNewTerms } from '../../state/terms/acceptedNewTerms';
import { getTerms } from '../../state/terms/getTerms';
import { ALERT_LAYOUT_SIGNIN } from '../../state/ways/emailSignIn';
import { enterContest } from './enterContest';
import type { StepAction } from './StepAction';
import { registerAddress } from './withEmail';
import { loginWith, registerWith } from './withIdentity';

const agreeToNewTerms = (): StepAction => async (dispatch, getState) => {
  await dispatch(acceptedNewTerms());
  const record = (await dispatch(requestPalvoProfile())) ?? getState().tmpUser.user;
  // New terms may have interrupted the viewer before they confirmed a phone number.
  if (lacksPhone(record)) return { step: record.phone ? Step.phoneCode : Step.phone };
  return dispatch(enterContest(record));
};

const goOn = (): StepAction => async (dispatch, getState) => {
  const { needTerms, accessToken, type, email, flow } = getState().tmpUser.user;
  // With a token, the viewer has an account. If `needTerms` is 1, the viewer must accept new terms
  // for this account. If `needTerms` is 0, an earlier press has accepted them, but a later call has
  // failed. `agreeToNewTerms` handles both cases, and doesn't accept these terms twice.
  if (needTerms !== undefined && accessToken) return dispatch(agreeToNewTerms());
  // Without a token, the viewer can accept the terms only by registering. That also shows whether
  // there is an account already.
  if (type === TYPE_EMAIL && email) return dispatch(registerAddress(email));
  if (type !== TYPE_GO && type !== TYPE_AP) return {};
  // With Google or Apple, register if no account was found, or if the service still wants terms
  // accepted (`needTerms`). Otherwise log in.
  return dispatch(flow === 'register' || needTerms ? registerWith(type) : loginWith(type));
};

/**
 * Whether to load the terms again, and let the viewer accept them once more. `submitTermsAccepted`
 * gives all its failures the code `INVALID_TERMS_VERSION`, even if no answer came or the session
 * has ended. In these two cases, newer terms wouldn't help.
 */
const isRefused = (failure: unknown) =>
  failureCode(failure) === 'INVALID_TERMS_VERSION'
    ? !['noAnswer', 'signIn'].includes(meaningOf(failure))
    : stepAfter(failure) === Step.terms;

/** How long to wait for the latest terms. If they are slow, the viewer accepts the stored ones. */
const LONGEST_LOADING = 3000;

/**
 * Accepts the terms. If the viewer is new, this also creates their account. `loadingTerms` ends
 * when the latest terms are loaded.
 */
export const agree =
  (loadingTerms?: Promise<unknown>): StepAction =>
  async (dispatch) => {
    await Promise.race([loadingTerms, wait(LONGEST_LOADING)]);
    const result = await dispatch(goOn()).catch((failure) => {
      if (isRefused(failure)) return { step: Step.terms };
      throw failure;
    });
    if (result.step !== Step.terms) return result;
    // There may be newer terms than those that the viewer has seen.
    await getTerms().catch(() => undefined);
    const where = ['loginActionsIndex', 'acceptedNewTerms', ALERT_LAYOUT_SIGNIN];
    await dispatch(errorCheck(['INVALID_TERMS_VERSION', ...where]));
    return {};
  };

import { termsDoc } from '@/core/contest/appFiles';
import { setVexonId } from '@/core/life/lifeActions';
import { DEFAULTS } from '@/core/settings/defaults';
import * as v from '@/core/shapes';
import { globalStore } from '@/core/store/globalStore';
import { membersOf, renamed } from '@/core/values/failures';
import { toParam } from '../http/formValues';
import { refreshFetch } from '../http/refreshFetch';
import { newestPair } from '../http/tokenPairs';
import { isMinor } from '../user/isMinor';
import { guardianStatus, receivedUser } from '../user/receivedUser';
import { updateGuardianState } from '../user/userEvents';
import type { UserRecord } from '../user/userRecord';
import { addressOf, bearerOf, callService } from './callService';
import { sdkTracker } from './tracking';

/** The account service: who somebody is, and the tokens that prove it. */

type User = Partial<UserRecord>;

const { UAEndPoints } = DEFAULTS;
/**
 * Makes a call, and adds the tokens of its user to the answer, because the call may have renewed
 * them.
 */
export async function requestAuth(path: string, options: RequestInit, user: User = {}) {
  const answer = membersOf(await callService('tavo', path, options));
  const { accessToken, refreshToken } = newestPair(user);
  return accessToken && refreshToken ? { ...answer, accessToken, refreshToken } : answer;
}

const FORM = 'application/x-www-form-urlencoded';

const headersOf = (contentType: string, authorization?: string): Record<string, string> => ({
  'Content-Type': contentType,
  'x-device-id': String(globalStore.getState().app.deviceID),
  'X-Tavo-Client': DEFAULTS.tavoClientID,
  ...(authorization && { Authorization: authorization }),
});

export const get = (path: string, user?: User, authorization?: string) =>
  requestAuth(
    path,
    { method: 'GET', headers: { ...headersOf(FORM, authorization), accept: 'application/json' } },
    user,
  );

export const postJSON = (
  path: string,
  body: object,
  user?: User,
  authorization?: string,
  method: 'POST' | 'PUT' | 'PATCH' = 'POST',
) =>
  requestAuth(
    path,
    { method, headers: headersOf('application/json', authorization), body: JSON.stringify(body) },
    user,
  );

const read = async <Of extends v.Shape>(path: string, shape: Of, user: User) =>
  v.read(shape, await get(path, user, bearerOf(user)));

const submit =
  <Of extends v.Shape = v.Shape>(path: string, shape?: Of) =>
  async (body: object, user?: User) =>
    v.read(shape, await postJSON(path, body, user));

const submitAsUser =
  <Of extends v.Shape>(path: string, shape: Of, method?: 'PUT' | 'PATCH') =>
  async (body: object, user: User) =>
    v.read(shape, await postJSON(path, body, user, bearerOf(user), method));

const termsStatus = v.object({
  isLatest: v.maybe(v.boolean()),
  acceptedTermsVersion: v.maybe(v.numeric),
});

export const submitRegisterEmail = submit(UAEndPoints.registerEmail);
export const submitLoginEmail = submit(UAEndPoints.loginEmail);
export const submitValidateEmail = submit(UAEndPoints.validateEmail, receivedUser);
export const submitValidateUserEmail = submit(UAEndPoints.validateUserEmail);
export const submitRegisterGO = submit(UAEndPoints.registerGO, receivedUser);
export const submitLoginGO = submit(UAEndPoints.loginGO, receivedUser);
export const submitRegisterAP = submit(UAEndPoints.registerAP, receivedUser);
export const submitLoginAP = submit(UAEndPoints.loginAP, receivedUser);
export const submitLoginShared = submit(UAEndPoints.loginToken, receivedUser);

export const submitPhone = submitAsUser(UAEndPoints.addPhone, receivedUser, 'PUT');
export const submitValidatePhone = submitAsUser(UAEndPoints.validatePhone, receivedUser);
export const submitChangeEmail = submitAsUser(UAEndPoints.changeEmail, receivedUser, 'PATCH');
export const submitConfirmEmailValidation = submitAsUser(UAEndPoints.confirmEmail, receivedUser);

export const requestUser = (user: User) => read(UAEndPoints.user, receivedUser, user);
export const requestTermsStatus = (user: User) => read(UAEndPoints.termsStatus, termsStatus, user);
export const requestTerms = async (user?: User) =>
  v.read(v.maybe(termsDoc), await get(UAEndPoints.termsLatest, user));

export const checkGuardianApproval = (user: User) =>
  read(UAEndPoints.guardianApproval, guardianStatus, user);
export const setGuardianApprovalYear = (user: User) =>
  submitAsUser(UAEndPoints.guardianApproval, guardianStatus)({ birthYear: user.birthYear }, user);
export const setGuardianApprovalEmail = (user: User, email: string) =>
  submitAsUser(UAEndPoints.guardianApproval, guardianStatus, 'PUT')({ email }, user);

/** The token by which the tracking service knows the user. */
export const getVexonId = (user: User) =>
  submitAsUser(
    `${UAEndPoints.getVexonId}?scope=vexon_user_id%20user_id_hash`,
    v.object({ idToken: v.maybe(v.string()) }),
  )({}, user);

/**
 * Call this when new terms are accepted. A guardian has agreed only to the old ones, so a child
 * needs approval again, and isn't tracked until then.
 */
export function endApproval(user: User): void {
  if (!isMinor(user, true) || user.guardianStatus?.state === 'not-needed') return;
  sdkTracker().clearActiveUserToken();
  globalStore.dispatch(setVexonId(false));
  globalStore.dispatch(updateGuardianState({ userId: user.userId ?? '', state: 'needed' }));
}

export async function submitTermsAccepted(user: User, version: number): Promise<void> {
  // Do this before the call: if its answer were lost, a child would keep the old approval.
  endApproval(user);
  try {
    const body = { approvedTermsVersion: version };
    await submitAsUser(UAEndPoints.termsAccepted, receivedUser, 'PATCH')(body, user);
  } catch (failure) {
    throw renamed(failure, 'INVALID_TERMS_VERSION');
  }
}

/** Ends the user's login at the service. It never fails, so that signing out always works. */
export async function submitRevokeToken(user: User): Promise<unknown> {
  const pair = newestPair(user);
  const { refreshToken } = pair;
  if (!refreshToken) return true;
  const options = {
    method: 'POST',
    headers: headersOf(FORM, pair.accessToken && bearerOf(pair)),
    body: toParam({ refreshToken }),
    // A browser sends it even if the page closes right after the sign-out.
    keepalive: true,
  };
  // This viewer has signed out, and the stored token may be the next viewer's. So use
  // `fetchWithFetch`, which doesn't add it.
  return refreshFetch('fetchWithFetch', {
    url: addressOf('tavo', UAEndPoints.revokeToken),
    options,
  }).then(
    () => true,
    () => false,
  );
}

import { termsDoc } from '@/core/contest/appFiles';
import { setVexonId } from '@/core/life/lifeActions';
import { isNetworkFailure } from '@/core/life/whenConnected';
import { DEFAULTS } from '@/core/settings/defaults';
import * as v from '@/core/shapes';
import { globalStore } from '@/core/store/globalStore';
import { failureMessage, membersOf } from '@/core/values/failures';
import { handedDown } from '../handedDown';
import { toParam } from '../http/formValues';
import { refreshFetch } from '../http/refreshFetch';
import { newestPair, withTokensOf } from '../http/renewal';
import { failureType } from '../http/responseError';
import { currentUser } from '../user/currentUser';
import { isMinor } from '../user/isMinor';
import { guardianStatus, receivedUser } from '../user/receivedUser';
import { updateGuardianState } from '../user/userEvents';
import type { UserRecord } from '../user/userRecord';
import { sdkTracker } from './tracking';

/** The account service: who somebody is, and what proves it. */

type User = Partial<UserRecord>;

const { UAEndPoints } = DEFAULTS;
const known: { base?: string } = {};

/** Read once: the service stays where it was when the app first asked it. */
function addressOf(path: string): string {
  known.base ??= globalStore.getState().app.settings?.tavo;
  if (!known.base) throw new Error('The settings name no account service.');
  return known.base + path;
}

/**
 * Sends a call and gives its answer, or fails with the service's error code as `type`, empty when
 * there was no answer. Calls that meet outdated terms wait until their user has agreed.
 */
export async function requestAuth(
  path: string,
  options: RequestInit,
  user?: User,
  isSilent = false,
): Promise<unknown> {
  const isSignedIn = !!currentUser(globalStore.getState());
  try {
    const { body } = await refreshFetch('fetchWithToken', { url: addressOf(path), options });
    return withTokensOf(user, body);
  } catch (failure) {
    if (isSilent) return false;
    // A copy of an error has no words, and the start knows a dead network by them.
    if (isNetworkFailure(failure)) throw { type: '', message: failureMessage(failure) };
    const type = failureType(failure);
    if (type !== 'ACCEPTED_TERMS_OUTDATED') throw { ...membersOf(failure), type };
    if (!isSignedIn) throw { type };
    return handedDown.revalidateTerms({
      fn: (newOptions, newUser) => requestAuth(path, newOptions, newUser),
      headers: options,
      usr: user,
    });
  }
}

const FORM = 'application/x-www-form-urlencoded';

const headersOf = (contentType: string, authorization?: string): Record<string, string> => ({
  'Content-Type': contentType,
  'x-device-id': String(globalStore.getState().app.deviceID),
  'X-Tavo-Client': DEFAULTS.tavoClientID,
  ...(authorization && { Authorization: authorization }),
});

const bearerOf = ({ accessToken }: User) => `Bearer ${accessToken}`;

export const get = (path: string, user?: User, authorization?: string) =>
  requestAuth(
    path,
    { method: 'GET', headers: { ...headersOf(FORM, authorization), accept: 'application/json' } },
    user,
  );

export const post = (
  path: string,
  body: Record<string, unknown>,
  user?: User,
  authorization?: string,
  isSilent = false,
) =>
  requestAuth(
    path,
    { method: 'POST', headers: headersOf(FORM, authorization), body: toParam(body) },
    user,
    isSilent,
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

/**
 * A call that has waited for new terms gives the answers of all that waited, its own first. One
 * that has only joined them gives its place, and so tells nothing.
 */
const readAs =
  <Of extends v.Shape>(shape?: Of) =>
  (answer: unknown): v.Infer<Of> =>
    v.read(shape, typeof answer === 'number' ? {} : [answer].flat()[0]);

const read = <Of extends v.Shape>(path: string, shape: Of, user: User) =>
  get(path, user, bearerOf(user)).then(readAs(shape));

const submit =
  <Of extends v.Shape = v.Shape>(path: string, shape?: Of) =>
  (body: object, user?: User) =>
    postJSON(path, body, user).then(readAs(shape));

const submitAsUser =
  <Of extends v.Shape>(path: string, shape: Of, method?: 'PUT' | 'PATCH') =>
  (body: object, user: User) =>
    postJSON(path, body, user, bearerOf(user), method).then(readAs(shape));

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
export const requestTerms = (user?: User) =>
  get(UAEndPoints.termsLatest, user).then(readAs(v.maybe(termsDoc)));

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

/** Agrees to the terms. A guardian's approval of the old ones ends with it, and so does tracking. */
export async function submitTermsAccepted(user: User, version: number): Promise<void> {
  try {
    const body = { approvedTermsVersion: version };
    await submitAsUser(UAEndPoints.termsAccepted, receivedUser, 'PATCH')(body, user);
  } catch {
    throw { type: 'INVALID_TERMS_VERSION' };
  }
  if (!isMinor(user, true)) return;
  sdkTracker().clearActiveUserToken();
  globalStore.dispatch(setVexonId(false));
  const { userId } = user;
  if (userId) globalStore.dispatch(updateGuardianState({ userId, state: 'needed' }));
}

/** Ends the user's login at the service. Never fails, so that signing out doesn't either. */
export async function submitRevokeToken(user: User): Promise<unknown> {
  const { refreshToken } = newestPair(user);
  return refreshToken
    ? post(UAEndPoints.revokeToken, { refreshToken }, user, undefined, true)
    : true;
}

import { DEFAULTS } from '@/core/settings/defaults';
import { globalStore } from '@/core/store/globalStore';
import { setVexonId } from '@/core/life/lifeActions';
import { currentUser } from '../user/currentUser';
import { toParam } from '../http/formValues';
import { handedDown } from '../handedDown';
import { isMinor } from '../user/isMinor';
import { refreshFetch } from '../http/refreshFetch';
import { newestPair, withTokensOf } from '../http/renewal';
import { sdkTracker } from './tracking';
import { updateGuardianState } from '../user/userEvents';
import type { UserRecord } from '../user/userRecord';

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
): Promise<any> {
  const isSignedIn = !!currentUser(globalStore.getState());
  try {
    const { body } = await refreshFetch('fetchWithToken', { url: addressOf(path), options });
    return withTokensOf(user, body);
  } catch (failure: any) {
    if (isSilent) return false;
    const type = failure?.body?.type || failure?.type || '';
    if (type !== 'ACCEPTED_TERMS_OUTDATED') throw { ...failure, type };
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

const submit = (path: string) => (body: object, user?: User) => postJSON(path, body, user);

const submitAsUser =
  (path: string, method?: 'PUT' | 'PATCH') =>
  (body: object, user: User): Promise<any> =>
    postJSON(path, body, user, bearerOf(user), method);

export const submitRegisterEmail = submit(UAEndPoints.registerEmail);
export const submitLoginEmail = submit(UAEndPoints.loginEmail);
export const submitValidateEmail = submit(UAEndPoints.validateEmail);
export const submitValidateUserEmail = submit(UAEndPoints.validateUserEmail);
export const submitRegisterGO = submit(UAEndPoints.registerGO);
export const submitLoginGO = submit(UAEndPoints.loginGO);
export const submitRegisterAP = submit(UAEndPoints.registerAP);
export const submitLoginAP = submit(UAEndPoints.loginAP);
export const submitLoginShared = submit(UAEndPoints.loginToken);

export const submitPhone = submitAsUser(UAEndPoints.addPhone, 'PUT');
export const submitValidatePhone = submitAsUser(UAEndPoints.validatePhone);
export const submitChangeEmail = submitAsUser(UAEndPoints.changeEmail, 'PATCH');
export const submitConfirmEmailValidation = submitAsUser(UAEndPoints.confirmEmail);

export const requestUser = (user: User) => get(UAEndPoints.user, user, bearerOf(user));
export const requestTermsStatus = (user: User) =>
  get(UAEndPoints.termsStatus, user, bearerOf(user));
export const requestTerms = (user?: User) => get(UAEndPoints.termsLatest, user);

export const checkGuardianApproval = (user: User) =>
  get(UAEndPoints.guardianApproval, user, bearerOf(user));
export const setGuardianApprovalYear = (user: User) =>
  submitAsUser(UAEndPoints.guardianApproval)({ birthYear: user.birthYear }, user);
export const setGuardianApprovalEmail = (user: User, email: string) =>
  submitAsUser(UAEndPoints.guardianApproval, 'PUT')({ email }, user);

/** The token by which the tracking service knows the user. */
export const getVexonId = (user: User) =>
  submitAsUser(`${UAEndPoints.getVexonId}?scope=vexon_user_id%20user_id_hash`)({}, user);

/** Agrees to the terms. A guardian's approval of the old ones ends with it, and so does tracking. */
export async function submitTermsAccepted(user: User, version: number): Promise<void> {
  try {
    const body = { approvedTermsVersion: version };
    await submitAsUser(UAEndPoints.termsAccepted, 'PATCH')(body, user);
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
export async function submitRevokeToken(user: User): Promise<any> {
  const { refreshToken } = newestPair(user);
  return refreshToken
    ? post(UAEndPoints.revokeToken, { refreshToken }, user, undefined, true)
    : true;
}

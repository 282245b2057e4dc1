import type { TermsDoc } from '@/core/contest/appFiles';
import { setVexonId } from '@/core/life/lifeActions';
import { DEFAULTS } from '@/core/settings/defaults';
import { globalStore } from '@/core/store/globalStore';
import { membersOf } from '@/core/values/failures';
import { handedDown } from '../handedDown';
import { toParam } from '../http/formValues';
import { refreshFetch } from '../http/refreshFetch';
import { newestPair, withTokensOf } from '../http/renewal';
import { failureType } from '../http/responseError';
import { currentUser } from '../user/currentUser';
import { isMinor } from '../user/isMinor';
import { updateGuardianState } from '../user/userEvents';
import type { GuardianStatus, UserRecord } from '../user/userRecord';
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

/** The account service's answers are taken at its word; each call names what it expects. */
const read = <Answer>(path: string, user?: User, authorization?: string) =>
  get(path, user, authorization) as Promise<Answer>;

const submit =
  <Answer = unknown>(path: string) =>
  (body: object, user?: User) =>
    postJSON(path, body, user) as Promise<Answer>;

const submitAsUser =
  <Answer = object>(path: string, method?: 'PUT' | 'PATCH') =>
  (body: object, user: User) =>
    postJSON(path, body, user, bearerOf(user), method) as Promise<Answer>;

export const submitRegisterEmail = submit(UAEndPoints.registerEmail);
export const submitLoginEmail = submit(UAEndPoints.loginEmail);
export const submitValidateEmail = submit<User>(UAEndPoints.validateEmail);
export const submitValidateUserEmail = submit(UAEndPoints.validateUserEmail);
export const submitRegisterGO = submit<User>(UAEndPoints.registerGO);
export const submitLoginGO = submit<User>(UAEndPoints.loginGO);
export const submitRegisterAP = submit<User>(UAEndPoints.registerAP);
export const submitLoginAP = submit<User>(UAEndPoints.loginAP);
export const submitLoginShared = submit<User>(UAEndPoints.loginToken);

export const submitPhone = submitAsUser(UAEndPoints.addPhone, 'PUT');
export const submitValidatePhone = submitAsUser(UAEndPoints.validatePhone);
export const submitChangeEmail = submitAsUser(UAEndPoints.changeEmail, 'PATCH');
export const submitConfirmEmailValidation = submitAsUser(UAEndPoints.confirmEmail);

export const requestUser = (user: User) =>
  read<User | User[]>(UAEndPoints.user, user, bearerOf(user));
export const requestTermsStatus = (user: User) =>
  read<{ isLatest?: boolean; acceptedTermsVersion?: number }>(
    UAEndPoints.termsStatus,
    user,
    bearerOf(user),
  );
export const requestTerms = (user?: User) =>
  read<TermsDoc | undefined>(UAEndPoints.termsLatest, user);

export const checkGuardianApproval = (user: User) =>
  read<GuardianStatus>(UAEndPoints.guardianApproval, user, bearerOf(user));
export const setGuardianApprovalYear = (user: User) =>
  submitAsUser<GuardianStatus>(UAEndPoints.guardianApproval)({ birthYear: user.birthYear }, user);
export const setGuardianApprovalEmail = (user: User, email: string) =>
  submitAsUser<GuardianStatus>(UAEndPoints.guardianApproval, 'PUT')({ email }, user);

/** The token by which the tracking service knows the user. */
export const getVexonId = (user: User) =>
  submitAsUser<{ idToken?: string }>(
    `${UAEndPoints.getVexonId}?scope=vexon_user_id%20user_id_hash`,
  )({}, user);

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
export async function submitRevokeToken(user: User): Promise<unknown> {
  const { refreshToken } = newestPair(user);
  return refreshToken
    ? post(UAEndPoints.revokeToken, { refreshToken }, user, undefined, true)
    : true;
}

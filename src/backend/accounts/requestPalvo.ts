import { DEFAULTS } from '@/core/settings/defaults';
import { read, type Infer, type Shape } from '@/core/shapes';
import { globalStore } from '@/core/store/globalStore';
import { handedDown, type TermsCallback } from '../handedDown';
import { refreshFetch } from '../http/refreshFetch';
import { withTokensOf } from '../http/renewal';
import { failureType } from '../http/responseError';
import { currentUser } from '../user/currentUser';
import type { UserRecord } from '../user/userRecord';

export type User = Partial<UserRecord>;

const known: { base?: string } = {};

/** Read once: the service stays where it was when the app first asked it. */
function addressOf(path: string): string {
  if (/^https?:\/\//.test(path)) return path;
  known.base ??= globalStore.getState().app.settings?.palvo;
  if (!known.base) throw new Error('The settings name no profile service.');
  return known.base + path;
}

export const palvoOptions = (
  method: 'GET' | 'POST' | 'PUT' | 'DELETE',
  user: User,
  body?: unknown,
): RequestInit => ({
  method,
  headers: {
    'Content-Type': 'application/json',
    'X-Tavo-Client': DEFAULTS.tavoClientID,
    Authorization: `Bearer ${user.accessToken}`,
  },
  body: body === undefined ? undefined : JSON.stringify(body),
});

const send = (path: string, options: RequestInit) =>
  refreshFetch('fetchWithToken', { url: addressOf(path), options });

/** The queue gives the answers of all calls that have waited; the caller wants its own. */
async function afterNewTerms(call: TermsCallback): Promise<unknown> {
  const answers = await handedDown.revalidateTerms(call);
  return Array.isArray(answers) ? answers[0] : answers;
}

interface Rules {
  /** Fails as the call does, for callers that tell the user; the others get an empty record. */
  isStrict?: boolean;
  /** Whoever has no profile yet gets one, and the call is repeated. */
  createsProfile?: boolean;
  /** Gives the answer as it came, without the user's tokens. */
  isBare?: boolean;
}

/** Calls the profile service for its answer. */
export async function requestPalvo(
  path: string,
  options: RequestInit,
  user: User,
  { isStrict = false, createsProfile = true, isBare = false }: Rules = {},
): Promise<unknown> {
  const isSignedIn = !!currentUser(globalStore.getState());
  try {
    const { body } = await send(path, options);
    return isBare ? body : withTokensOf(user, body);
  } catch (failure) {
    const type = failureType(failure);
    if (type === 'NOT_FOUND' && createsProfile) {
      await createProfile(user);
      return requestPalvo(path, options, user, { isStrict, isBare, createsProfile: false });
    }
    if (type === 'USERNAME_ALREADY_TAKEN') throw { type };
    if (type === 'ACCEPTED_TERMS_OUTDATED') {
      if (!isSignedIn && isBare) throw { type };
      if (!isSignedIn) return { type };
      return afterNewTerms({
        // Never strict: a failure in the queue would sign out somebody who has just agreed.
        fn: (newOptions, newUser = user) => requestPalvo(path, newOptions, newUser, { isBare }),
        headers: options,
        usr: user,
      });
    }
    if (isStrict) throw failure;
    // An empty record might pass for an answer with nothing in it.
    return isBare ? undefined : {};
  }
}

/** With a shape, a call rejects when it fails or its answer can't be read, as in every layer. */
export async function readPalvo<Of extends Shape = Shape>(
  path: string,
  options: RequestInit,
  user: User,
  shape?: Of,
): Promise<Infer<Of>> {
  const rules = shape && { isStrict: true, isBare: true };
  return read(shape, await requestPalvo(path, options, user, rules));
}

export const createProfile = (user: User) =>
  requestPalvo(DEFAULTS.UAEndPoints.profile, palvoOptions('PUT', user), user, {
    createsProfile: false,
  });

/** Calls the profile service for its effect: true, or an empty record when the call has failed. */
export async function requestPalvoNoReponse(
  path: string,
  options: RequestInit,
  user: User,
): Promise<unknown> {
  try {
    await send(path, options);
    return true;
  } catch (failure) {
    if (failureType(failure) !== 'ACCEPTED_TERMS_OUTDATED') return {};
    return afterNewTerms({
      fn: (newOptions, newUser = user) => requestPalvoNoReponse(path, newOptions, newUser),
      headers: options,
      usr: user,
    });
  }
}

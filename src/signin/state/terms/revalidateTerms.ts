import { requestTermsStatus, submitTermsAccepted } from '@/backend/accounts/accountClient';
import { currentUser } from '@/backend/user/currentUser';
import type { TermsCallback } from '@/backend/handedDown';
import { refreshTavoToken, saveToken, type TokenPair } from '@/backend/http/refreshFetch';
import { newestPair } from '@/backend/http/renewal';
import { submitKvintoTermsAccepted } from '@/backend/http/requests';
import { updateUserKvintoTerms, updateUserTerms } from '@/backend/user/userEvents';
import type { UserRecord } from '@/backend/user/userRecord';
import { globalStore } from '@/core/store/globalStore';
import { askForTerms } from './askForTerms';
import { getTerms } from './getTerms';
import { logout } from '../session/logout';

const NOT_ACCEPTED = { type: 'NOT_ACCEPTED_TERMS' };

/** Calls that wait for the user to accept new terms. While there are any, the question runs. */
const waiting: TermsCallback[] = [];

const clearTermsCallbacks = () => void waiting.splice(0);

const isSignedIn = (userId: string | null) => globalStore.getState().user.currentUserId === userId;

/** Signs out whoever has declined, unless they have left by themselves. */
function end(userId: string | null) {
  clearTermsCallbacks();
  if (isSignedIn(userId)) void globalStore.dispatch(logout());
}

function acceptKvintoTerms(user: UserRecord) {
  const { termsKvintoVersion } = globalStore.getState().app;
  submitKvintoTermsAccepted(user, termsKvintoVersion).then(
    () => globalStore.dispatch(updateUserKvintoTerms(user.userId, termsKvintoVersion)),
    () => {},
  );
}

/** Asks for the contest's own terms alone. */
export async function revalidateKvintoTerms(): Promise<void> {
  const user = currentUser(globalStore.getState());
  if (!(await askForTerms())) end(user?.userId ?? null);
  else if (user) acceptKvintoTerms(user);
}

async function acceptTerms(caller: Partial<UserRecord> = {}): Promise<TokenPair> {
  const user = currentUser(globalStore.getState());
  const asked = user ?? caller;
  // Each call may renew the pair, and the old one is dead by then.
  const latest = () => ({ ...asked, ...newestPair(asked) });
  await getTerms();
  const isLatest = user && (await requestTermsStatus(latest())).isLatest;
  if (isLatest || !(await askForTerms())) throw NOT_ACCEPTED;

  if (user) acceptKvintoTerms(latest() as UserRecord);
  const { termsVersion } = globalStore.getState().app;
  await submitTermsAccepted(latest(), termsVersion);
  const before = latest();
  const pair = await refreshTavoToken(before);
  await saveToken(pair, before);
  if (before.userId) globalStore.dispatch(updateUserTerms(before.userId, termsVersion));
  return pair;
}

function repeat({ fn, headers, usr }: TermsCallback, { accessToken, refreshToken }: TokenPair) {
  const withToken = new Headers(headers.headers);
  withToken.set('Authorization', `Bearer ${accessToken}`);
  return fn({ ...headers, headers: withToken }, { ...usr, accessToken, refreshToken });
}

/**
 * Takes over a call that was refused because of new terms, and repeats it once they are accepted.
 * The first one gets the answers of all, its own first; the others get their place in the queue at
 * once, since the calls that the acceptance itself makes may be among them.
 */
export async function revalidateTerms(call: TermsCallback): Promise<unknown[] | number> {
  const place = waiting.push(call);
  if (place > 1) return place;
  const { currentUserId } = globalStore.getState().user;
  try {
    const pair = await acceptTerms(call.usr);
    return await Promise.all(waiting.splice(0).map((one) => repeat(one, pair)));
  } catch {
    end(currentUserId);
    throw NOT_ACCEPTED;
  }
}

import { requestTermsStatus, submitTermsAccepted } from '@/backend/accounts/accountClient';
import { newestPair, refreshTavoToken, saveToken } from '@/backend/http/renewal';
import { submitKvintoTermsAccepted } from '@/backend/http/requests';
import { currentUser } from '@/backend/user/currentUser';
import { updateUserKvintoTerms, updateUserTerms } from '@/backend/user/userEvents';
import type { UserRecord } from '@/backend/user/userRecord';
import { globalStore } from '@/core/store/globalStore';
import { askForTerms } from './askForTerms';
import { getTerms } from './getTerms';
import { logout } from '../session/logout';

const NOT_ACCEPTED = { type: 'NOT_ACCEPTED_TERMS' };

const viewer = () => currentUser(globalStore.getState());

/** Signs out a viewer who has declined, unless they have left already. */
function end(asked: UserRecord | null) {
  if (viewer()?.userId === asked?.userId) void globalStore.dispatch(logout());
}

function acceptKvintoTerms(user: UserRecord) {
  const { termsKvintoVersion } = globalStore.getState().app;
  submitKvintoTermsAccepted(user, termsKvintoVersion).then(
    () => globalStore.dispatch(updateUserKvintoTerms(user.userId, termsKvintoVersion)),
    () => {},
  );
}

/** Asks only for the contest's own terms. */
export async function revalidateKvintoTerms(): Promise<void> {
  const user = viewer();
  if (!(await askForTerms())) end(user);
  else if (user) acceptKvintoTerms(user);
}

async function acceptTerms(user: UserRecord): Promise<void> {
  // Each call may renew the tokens, and the old ones are no longer valid then.
  const latest = () => ({ ...user, ...newestPair(user) });
  await getTerms();
  const { isLatest } = await requestTermsStatus(latest());
  if (isLatest || !(await askForTerms())) throw NOT_ACCEPTED;

  acceptKvintoTerms(latest());
  const { termsVersion } = globalStore.getState().app;
  await submitTermsAccepted(latest(), termsVersion);
  const before = latest();
  await saveToken(await refreshTavoToken(before), before);
  globalStore.dispatch(updateUserTerms(user.userId, termsVersion));
}

async function acceptOrLeave(): Promise<void> {
  const user = viewer();
  if (!user) throw NOT_ACCEPTED;
  try {
    await acceptTerms(user);
  } catch {
    end(user);
    throw NOT_ACCEPTED;
  }
}

let acceptance: Promise<void> | undefined;

/**
 * Asks the viewer to accept the latest terms, and renews their tokens. All calls that wait for this
 * share the same promise.
 */
export function revalidateTerms(): Promise<void> {
  acceptance ??= acceptOrLeave().finally(() => (acceptance = undefined));
  return acceptance;
}

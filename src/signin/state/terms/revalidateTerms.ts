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

async function acceptTerms({ userId }: UserRecord): Promise<void> {
  /** The viewer with the newest tokens, which each call may renew. Throws if they have left. */
  const latest = () => {
    const user = viewer();
    if (user?.userId !== userId) throw NOT_ACCEPTED;
    return { ...user, ...newestPair(user) };
  };
  await getTerms();
  const { isLatest } = await requestTermsStatus(latest());
  // Somebody else who has signed in meanwhile mustn't get this question.
  latest();
  if (isLatest || !(await askForTerms())) throw NOT_ACCEPTED;

  acceptKvintoTerms(latest());
  const { termsVersion } = globalStore.getState().app;
  await submitTermsAccepted(latest(), termsVersion);
  const before = latest();
  await saveToken(await refreshTavoToken(before), before);
  globalStore.dispatch(updateUserTerms(userId, termsVersion));
}

async function acceptOrLeave(user: UserRecord): Promise<void> {
  try {
    await acceptTerms(user);
  } catch {
    end(user);
    throw NOT_ACCEPTED;
  }
}

/** By viewer, because the next one may sign in before the last one's has ended. */
const acceptances = new Map<string, Promise<void>>();

/**
 * Asks the viewer to accept the latest terms, and renews their tokens. All their calls that wait
 * for this share the same promise.
 */
export async function revalidateTerms(): Promise<void> {
  const user = viewer();
  if (!user) throw NOT_ACCEPTED;
  const { userId } = user;
  const acceptance =
    acceptances.get(userId) ?? acceptOrLeave(user).finally(() => acceptances.delete(userId));
  acceptances.set(userId, acceptance);
  return acceptance;
}

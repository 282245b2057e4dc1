import {
  endApproval,
  requestTermsStatus,
  submitTermsAccepted,
} from '@/backend/accounts/accountClient';
import { refreshToken } from '@/backend/http/renewal';
import { submitKvintoTermsAccepted } from '@/backend/http/requests';
import { newestPair } from '@/backend/http/tokenPairs';
import { currentUser } from '@/backend/user/currentUser';
import { updateUserKvintoTerms, updateUserTerms } from '@/backend/user/userEvents';
import type { UserRecord } from '@/backend/user/userRecord';
import { createTries } from '@/core/life/tries';
import { globalStore } from '@/core/store/globalStore';
import { Failure } from '@/core/values/failures';
import { askForTerms } from './askForTerms';
import { getTerms } from './getTerms';
import { logout } from '../session/logout';

const NOT_ACCEPTED = new Failure({ type: 'NOT_ACCEPTED_TERMS' });

const viewer = () => currentUser(globalStore.getState());

/** Signs out a viewer who has declined the terms, unless they have signed out already. */
function end(asked: UserRecord) {
  if (viewer()?.userId === asked.userId) void globalStore.dispatch(logout());
}

function acceptKvintoTerms(user: UserRecord) {
  const { termsKvintoVersion } = globalStore.getState().app;
  submitKvintoTermsAccepted(user, termsKvintoVersion).then(
    () => globalStore.dispatch(updateUserKvintoTerms(user.userId, termsKvintoVersion)),
    () => {},
  );
}

/**
 * Whether the viewer accepts the terms. If they have accepted this version already, and only the
 * call that tells the service was lost, they aren't asked again.
 */
async function agrees(
  { userId }: UserRecord,
  terms: 'termsVersion' | 'termsKvintoVersion',
): Promise<boolean> {
  const { app, unfinished } = globalStore.getState();
  return unfinished.agreed[userId]?.[terms] === app[terms] || askForTerms();
}

/**
 * Asks the viewer to accept new terms of the contest. Its services also serve viewers who have
 * accepted only older terms, so the app must ask by itself.
 */
export async function revalidateKvintoTerms(): Promise<void> {
  const user = viewer();
  if (!user) return;
  if (await agrees(user, 'termsKvintoVersion')) acceptKvintoTerms(user);
  else end(user);
}

async function acceptTerms({ userId }: UserRecord): Promise<void> {
  /**
   * The viewer's record with the newest tokens, which each call may renew. Throws if the viewer has
   * signed out meanwhile.
   */
  const latest = () => {
    const user = viewer();
    if (user?.userId !== userId) throw NOT_ACCEPTED;
    return { ...user, ...newestPair(user) };
  };
  await getTerms();
  const status = await requestTermsStatus(latest()).catch(() => null);
  // Stop here if somebody else has signed in meanwhile: they mustn't get this viewer's question.
  latest();
  const { termsVersion } = globalStore.getState().app;
  // `isLatest` is true if the viewer has accepted the terms already, on another device or by an
  // earlier call whose answer was lost. Then don't ask again.
  if (status?.isLatest) endApproval(latest());
  else {
    if (!(await agrees(latest(), 'termsVersion'))) throw NOT_ACCEPTED;
    acceptKvintoTerms(latest());
    await submitTermsAccepted(latest(), termsVersion);
    // `submitTermsAccepted` has ended the guardian's approval, which was for the old terms. End it
    // again, because a late answer to an earlier call may have brought it back.
    endApproval(latest());
  }
  await refreshToken(latest());
  globalStore.dispatch(updateUserTerms(userId, termsVersion));
}

const MOST_TRIES = 3;
/**
 * After `MOST_TRIES` failures, `revalidateTerms` rejects at once until this pause is over.
 * Otherwise every call that is refused because of old terms would start new tries.
 */
const pauses = createTries();

/**
 * Asks the viewer to accept the terms, and signs them out if they decline. If the service can't
 * store the consent, this tries three times. Then the calls that wait for it fail as if they had
 * got no answer, and a later call tries again.
 */
async function acceptOrLeave(user: UserRecord): Promise<void> {
  const tries = createTries();
  for (let count = 1; ; count++) {
    try {
      await acceptTerms(user);
      pauses.succeeded();
      return;
    } catch (failure) {
      if (failure === NOT_ACCEPTED) {
        end(user);
        throw failure;
      }
      if (count === MOST_TRIES) {
        pauses.again(() => {});
        throw new Failure({ cause: failure });
      }
      await tries.rest();
    }
  }
}

/**
 * The calls of `acceptOrLeave` that haven't ended. By viewer, because somebody else may sign in
 * before such a call has ended.
 */
const acceptances = new Map<string, Promise<void>>();

/** Asks the viewer to accept the latest terms, and renews their tokens. */
export async function revalidateTerms(): Promise<void> {
  const user = viewer();
  if (!user) throw NOT_ACCEPTED;
  const { userId } = user;
  if (pauses.isResting()) throw new Failure();
  const acceptance =
    acceptances.get(userId) ?? acceptOrLeave(user).finally(() => acceptances.delete(userId));
  acceptances.set(userId, acceptance);
  return acceptance;
}

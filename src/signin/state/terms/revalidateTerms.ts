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

/** Signs out a viewer who has declined, unless they have left already. */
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
 * Whether the viewer accepts the terms. If a call got lost, whoever has accepted this version
 * before needn't be asked again.
 */
async function agrees(
  { userId }: UserRecord,
  terms: 'termsVersion' | 'termsKvintoVersion',
): Promise<boolean> {
  const { app, unfinished } = globalStore.getState();
  return unfinished.agreed[userId]?.[terms] === app[terms] || askForTerms();
}

/**
 * Asks the viewer to accept new terms of the contest, whose services refuse nobody because of them.
 */
export async function revalidateKvintoTerms(): Promise<void> {
  const user = viewer();
  if (!user) return;
  if (await agrees(user, 'termsKvintoVersion')) acceptKvintoTerms(user);
  else end(user);
}

async function acceptTerms({ userId }: UserRecord): Promise<void> {
  /** The viewer with the newest tokens, which each call may renew. Throws if they have left. */
  const latest = () => {
    const user = viewer();
    if (user?.userId !== userId) throw NOT_ACCEPTED;
    return { ...user, ...newestPair(user) };
  };
  await getTerms();
  const status = await requestTermsStatus(latest()).catch(() => null);
  // Somebody else who has signed in meanwhile mustn't get this question.
  latest();
  const { termsVersion } = globalStore.getState().app;
  // The terms were accepted on another device, or the answer to that was lost.
  if (status?.isLatest) endApproval(latest());
  else {
    if (!(await agrees(latest(), 'termsVersion'))) throw NOT_ACCEPTED;
    acceptKvintoTerms(latest());
    await submitTermsAccepted(latest(), termsVersion);
    // Again: an answer with the guardian's approval of the old terms may have come meanwhile.
    endApproval(latest());
  }
  await refreshToken(latest());
  globalStore.dispatch(updateUserTerms(userId, termsVersion));
}

const MOST_TRIES = 3;
/**
 * Every refused call starts `revalidateTerms`. After a failure, that rejects at once for a while.
 */
const pauses = createTries();

/**
 * Signs out only a viewer who declines. If the service can't take the consent, the calls that wait
 * for it fail as if there had been no answer, and a later call tries again.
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
  if (pauses.isResting()) throw new Failure();
  const acceptance =
    acceptances.get(userId) ?? acceptOrLeave(user).finally(() => acceptances.delete(userId));
  acceptances.set(userId, acceptance);
  return acceptance;
}

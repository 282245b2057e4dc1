import { isLastMinute } from '@/core/contest/heartsCloseIn';
import { beforeLeaving } from '@/core/life/beforeLeaving';
import { askForMissing } from '@/core/life/health';
import { createTries } from '@/core/life/tries';
import { globalStore } from '@/core/store/globalStore';
import { Failure, meaningOf } from '@/core/values/failures';
import { growingPause } from '@/device/growingPause';
import { saveUserData } from '../accounts/sharedLogin';
import { handedDown } from '../handedDown';
import { confirmedUser, storedUser } from '../user/currentUser';
import type { TokenPair } from '../user/userEvents';
import type { UserRecord } from '../user/userRecord';
import { isStored, knownTokens, renewPair, sharedRun } from './tokenPairs';

/** How long a call waits for a renewal, which then goes on without it. */
const PATIENCE = 30_000;

async function withPatience<Result>(renewal: Promise<Result>): Promise<Result> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const silence = new Promise<never>((_, reject) => {
    timer = setTimeout(() => reject(new Failure({ message: 'The renewal is late.' })), PATIENCE);
  });
  return Promise.race([renewal, silence]).finally(() => clearTimeout(timer));
}

interface Pause {
  tries: ReturnType<typeof createTries>;
  failure: unknown;
  failedAt: number;
  /** Resolves when somebody who has pressed may end it. All who press meanwhile end it together. */
  earlyEnd?: Promise<void>;
  /** By call: how often it has ended a pause early, in vain, and when it did so last. */
  presses: Map<string, { count: number; at: number }>;
}

/** Pauses after failures, by refresh token. Every call with an old token wants its renewal. */
const pauses = new Map<string, Pause>();

const SHORT_REST = 3000;
const PRESSES = { first: 10_000, longest: 5 * 60_000 };

/**
 * What the viewer has done can't wait for the end of a long pause, least of all a heart. But what
 * waits on the phone calls again and again by itself, so the same call may do so ever more seldom.
 */
async function shortenPause(call: string): Promise<void> {
  const pause = pauses.get(storedUser().refreshToken ?? '');
  if (!pause?.tries.isResting()) return;
  const state = globalStore.getState();
  // On the way into a pocket there is no later.
  if (state.life.runLife && !isLastMinute(state)) {
    const { count, at } = pause.presses.get(call) ?? { count: 0, at: -Infinity };
    if (Date.now() - at < growingPause(count, PRESSES)) return;
    pause.presses.set(call, { count: count + 1, at: Date.now() });
  }
  const left = Math.max(0, pause.failedAt + SHORT_REST - Date.now());
  pause.earlyEnd ??= new Promise<void>((end) => beforeLeaving(left, end)).then(pause.tries.cancel);
  await pause.earlyEnd;
}

const renewOrSignOut = sharedRun(async (user): Promise<string> => {
  const old = user.refreshToken!;
  const pause = pauses.get(old);
  if (pause?.tries.isResting()) throw pause.failure;
  try {
    const { accessToken, refreshToken } = await renewPair(user);
    pauses.delete(old);
    if (isStored(refreshToken)) void saveUserData(storedUser());
    // Gives everything that depends on the token, such as the GraphQL provider, time to change before
    // calls go on. The last heart of somebody who is leaving can't wait so long.
    await new Promise<void>((goOn) => beforeLeaving(1000, goOn));
    if (pause) askForMissing();
    return accessToken;
  } catch (failure) {
    if (['later', 'noAnswer'].includes(meaningOf(failure))) {
      const tries = pause?.tries ?? createTries();
      const presses = pause?.presses ?? new Map();
      pauses.set(old, { tries, failure, failedAt: Date.now(), presses });
      // The screens' own pauses may be longer, and end in vain before this one.
      tries.again(askForMissing);
    }
    // Somebody else may have signed in meanwhile. Whoever is only about to isn't in yet.
    const viewer = confirmedUser(globalStore.getState());
    if (meaningOf(failure) === 'signIn' && viewer?.refreshToken === old)
      globalStore.dispatch(handedDown.logout());
    throw failure;
  }
});

/** Renews the tokens of somebody who may still be signing in. */
export const refreshTavoToken = (user: Partial<UserRecord>): Promise<TokenPair> =>
  withPatience(renewPair(user));

/** Renews the stored user's tokens, and signs the user out if the service refuses. */
export const refreshToken = (user?: Partial<UserRecord>): Promise<string> =>
  withPatience(renewOrSignOut(user));

/** The refusals that have caused a renewal, by call, until the service accepts it. */
const refusals = new Map<string, { token?: string; at: number }>();

/** A younger token hasn't run out. If it is refused, the reason is another. */
const YOUNG = 10 * 60_000;

/**
 * Renews the tokens because a call was refused. If it is refused with the new ones too, this rejects
 * with the refusal, until `noteAccepted` is called or somebody signs in.
 * `calls` are the names of the call, such as its own and that of its service. `isChange` if the viewer
 * has done something.
 */
export async function renewAfterRefusal(
  calls: string[],
  refusal: unknown,
  isChange: boolean,
): Promise<string> {
  const { accessToken: token, userId } = storedUser();
  if (!knownTokens.has(token)) refusals.clear();
  knownTokens.add(token);
  const now = Date.now();
  const inVain = calls
    .map((call) => refusals.get(call))
    .find((earlier) => earlier && earlier.token !== token && now - earlier.at < YOUNG);
  // Before the renewal is over, others ask with the new token already.
  for (const call of calls) refusals.set(call, inVain ?? { token, at: now });
  if (inVain) throw refusal;
  if (isChange) await shortenPause(calls[0]);
  if (storedUser().userId !== userId) throw refusal;
  return refreshToken();
}

export const noteAccepted = (...calls: string[]): void =>
  calls.forEach((call) => refusals.delete(call));

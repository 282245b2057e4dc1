import { isLastMinute } from '@/core/contest/heartsCloseIn';
import { delayAtMost } from '@/core/life/delayAtMost';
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
  /**
   * Set while the pause is about to end early. All calls that may end it wait for this together.
   */
  earlyEnd?: Promise<void>;
  /** By call: how often it has ended a pause early, in vain, and when it did so last. */
  presses: Map<string, { count: number; at: number }>;
}

/**
 * Pauses after failed renewals, by refresh token. Without them, every call with an old token would
 * ask for new ones at once.
 */
const pauses = new Map<string, Pause>();

const SHORT_REST = 3000;
const PRESSES = { first: 10_000, longest: 5 * 60_000 };

/**
 * Ends the pause early for what the viewer has just done, such as giving a heart. But queued
 * changes repeat their call by themselves, so the same call may do this less and less often.
 */
async function shortenPause(call: string): Promise<void> {
  const pause = pauses.get(storedUser().refreshToken ?? '');
  if (!pause?.tries.isResting()) return;
  const state = globalStore.getState();
  // No such limit while the app leaves the front, or shortly before hearts close: each call may be
  // the last chance.
  if (state.life.runLife && !isLastMinute(state)) {
    const { count, at } = pause.presses.get(call) ?? { count: 0, at: -Infinity };
    if (Date.now() - at < growingPause(count, PRESSES)) return;
    pause.presses.set(call, { count: count + 1, at: Date.now() });
  }
  const left = Math.max(0, pause.failedAt + SHORT_REST - Date.now());
  pause.earlyEnd ??= new Promise<void>((end) => delayAtMost(left, end)).then(pause.tries.cancel);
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
    await new Promise<void>((goOn) => delayAtMost(1000, goOn));
    if (pause) askForMissing();
    return accessToken;
  } catch (failure) {
    if (['later', 'noAnswer'].includes(meaningOf(failure))) {
      const tries = pause?.tries ?? createTries();
      const presses = pause?.presses ?? new Map();
      pauses.set(old, { tries, failure, failedAt: Date.now(), presses });
      // When this pause is over, the open screens load again. Their own pauses may end too early,
      // when loading is still in vain, or much later.
      tries.again(askForMissing);
    }
    // Sign out only the viewer whose token was refused: not somebody who has signed in meanwhile,
    // or is still signing in.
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

/**
 * By call: the refusal that has caused a renewal. It is forgotten when the service accepts the
 * call.
 */
const refusals = new Map<string, { token?: string; at: number }>();

/** Every token lasts longer than this. If a younger one is refused, a renewal doesn't help. */
const YOUNG = 10 * 60_000;

/**
 * Renews the tokens because a call was refused. If the call is refused with the new ones too, this
 * rejects with the refusal, until `noteAccepted` is called or somebody signs in.
 * `calls` are the names of the call, such as its own and that of its service. `isChange` if it
 * sends what the viewer has done, which can't wait for a long pause.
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
  // Note the refusal before the renewal: other calls may use the new token, and be refused with it,
  // before this one goes on.
  for (const call of calls) refusals.set(call, inVain ?? { token, at: now });
  if (inVain) throw refusal;
  if (isChange) await shortenPause(calls[0]);
  if (storedUser().userId !== userId) throw refusal;
  return refreshToken();
}

export const noteAccepted = (...calls: string[]): void =>
  calls.forEach((call) => refusals.delete(call));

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

/**
 * A call waits this many milliseconds for new tokens, and then fails. The renewal itself goes on.
 */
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
  /** Set when a call shortens the pause. It resolves when the shortened pause ends. */
  earlyEnd?: Promise<void>;
  /**
   * For each call that has ended a pause early: how often it did so without success, and when it
   * last did. Such a call sends what the viewer has just done, such as giving a heart.
   */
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
 * Shortens the pause after a failed renewal, for a call that sends what the viewer has just done.
 * The app repeats such calls by itself, so the same call must wait longer and longer before it can
 * shorten the pause again.
 */
async function shortenPause(call: string): Promise<void> {
  const pause = pauses.get(storedUser().refreshToken ?? '');
  if (!pause?.tries.isResting()) return;
  const state = globalStore.getState();
  // Limit how often the same call may end a pause. But when the app goes into the background, or
  // the voting closes soon, each call may be the last chance to send hearts.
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
    // Give everything that uses the token, such as `RealTimeProvider`, a second to take the new one
    // before calls go on. If the app goes into the background, they go on at once, to send the last
    // hearts.
    await new Promise<void>((goOn) => delayAtMost(1000, goOn));
    if (pause) askForMissing();
    return accessToken;
  } catch (failure) {
    if (['later', 'noAnswer'].includes(meaningOf(failure))) {
      const tries = pause?.tries ?? createTries();
      const presses = pause?.presses ?? new Map();
      pauses.set(old, { tries, failure, failedAt: Date.now(), presses });
      // After this pause, let the open screens load again: their own pauses may end before there
      // are new tokens, or much later.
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

/** Renews the tokens of somebody who may still be signing in. It signs nobody out. */
export const refreshTavoToken = (user: Partial<UserRecord>): Promise<TokenPair> =>
  withPatience(renewPair(user));

/**
 * Renews the tokens of `user`, by default those of the stored user. If the service refuses, signs
 * the user out, unless they are still signing in.
 */
export const refreshToken = (user?: Partial<UserRecord>): Promise<string> =>
  withPatience(renewOrSignOut(user));

/**
 * For each call, the refusal that has made the app renew the tokens. It is removed when the service
 * accepts the call.
 */
const refusals = new Map<string, { token?: string; at: number }>();

/** Every token lasts longer than this. If a younger one is refused, a renewal doesn't help. */
const YOUNG = 10 * 60_000;

/**
 * Renews the tokens because a call was refused, and returns the new access token.
 *
 * If the call is refused with the new token too, the tokens aren't the reason. Then this renews
 * nothing for up to ten minutes, and throws the refusal. It renews again as soon as the service has
 * accepted the call (`noteAccepted`), or somebody has signed in.
 *
 * `calls` has the names under which to note the refusal: the call's own and, for GraphQL, that of
 * the whole service.
 *
 * Set `isChange` if the call sends what the viewer has just done. If the last renewal has failed,
 * the app may then try the next one sooner (`shortenPause`).
 */
export async function renewAfterRefusal(
  calls: string[],
  refusal: unknown,
  isChange: boolean,
): Promise<string> {
  const { accessToken: token, userId } = storedUser();
  // An unknown token may come from a new sign-in. So forget earlier refusals: below, they would
  // count as a sign that a renewal doesn't help.
  if (!knownTokens.has(token)) refusals.clear();
  knownTokens.add(token);
  const now = Date.now();
  const inVain = calls
    .map((call) => refusals.get(call))
    .find((earlier) => earlier && earlier.token !== token && now - earlier.at < YOUNG);
  // Note the refusal before the renewal, not after it: calls with the same name may use the new
  // token before `refreshToken` returns. If they are refused too, the note prevents a second
  // renewal.
  for (const call of calls) refusals.set(call, inVain ?? { token, at: now });
  if (inVain) throw refusal;
  if (isChange) await shortenPause(calls[0]);
  if (storedUser().userId !== userId) throw refusal;
  return refreshToken();
}

export const noteAccepted = (...calls: string[]): void =>
  calls.forEach((call) => refusals.delete(call));

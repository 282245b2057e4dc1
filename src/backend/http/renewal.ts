import { isLastMinute } from '@/core/contest/heartsCloseIn';
import { beforeLeaving } from '@/core/life/beforeLeaving';
import { askForMissing } from '@/core/life/health';
import { createTries } from '@/core/life/tries';
import { DEFAULTS } from '@/core/settings/defaults';
import * as v from '@/core/shapes';
import { globalStore } from '@/core/store/globalStore';
import { Failure, failureCode, meaningOf, membersOf } from '@/core/values/failures';
import { fromJson } from '@/core/values/fromJson';
import { wait } from '@/core/values/wait';
import type { Unsubscribe } from '@/device/createListeners';
import { growingPause } from '@/device/growingPause';
import { tabs } from '@/device/system/tabs';
import { saveUserData } from '../accounts/sharedLogin';
import { handedDown } from '../handedDown';
import { confirmedUser, storedUser } from '../user/currentUser';
import { setNewTokens, setNewTokensTmp, type TokenPair } from '../user/userEvents';
import type { UserRecord } from '../user/userRecord';
import { send } from './send';

const didFail = () => new Failure({ type: 'REFRESH_TOKEN_DID_FAIL' });

/**
 * The service has used up the old token when it answers, so a late answer counts too. A second renewal
 * meanwhile would be refused, and sign the viewer out.
 */
const LONGEST = 90_000;
/** A storage that doesn't answer must not hold up the calls. */
const LONGEST_KEEPING = 1000;
/** How long a call waits for a renewal, which then goes on without it. */
const PATIENCE = 30_000;

/** The service names the status in its answer. With these the user must sign in again. */
const SESSION_OVER = [401, 403, 422];

function refusalOf(answer: Record<string, unknown>): Failure {
  const status = Number(answer.status) || undefined;
  const isOver = !!status && SESSION_OVER.includes(status);
  const meaning = isOver ? 'signIn' : 'later';
  return new Failure({ type: failureCode(answer), status, body: answer, meaning });
}

const isStored = (refreshToken: string) => storedUser().refreshToken === refreshToken;

function onceReplaced(refreshToken: string, tell: () => void): void {
  if (!isStored(refreshToken)) return tell();
  const stop = globalStore.subscribe(() => {
    if (isStored(refreshToken)) return;
    stop();
    tell();
  });
}

const underWay = new Set<Promise<unknown>>();

/** If the app's code started anew now, nobody would hear the new tokens. */
export const isRenewing = (): boolean => underWay.size > 0;

export const renewalsOver = async (): Promise<void> => {
  while (isRenewing()) await Promise.allSettled(underWay);
};

async function withPatience<Result>(renewal: Promise<Result>): Promise<Result> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const silence = new Promise<never>((_, reject) => {
    timer = setTimeout(() => reject(new Failure({ message: 'The renewal is late.' })), PATIENCE);
  });
  return Promise.race([renewal, silence]).finally(() => clearTimeout(timer));
}

/**
 * A refresh token can be used only once, so all callers share one renewal. A refusal is remembered
 * until the token has left the store, so that signing out doesn't ask again.
 */
function sharedRun<Result>(run: (user: Partial<UserRecord>) => Promise<Result>) {
  const runs = new Map<string, Promise<Result>>();
  return (user: Partial<UserRecord> = storedUser()): Promise<Result> => {
    const { refreshToken } = user;
    if (!refreshToken) return Promise.reject(didFail());
    const earlier = runs.get(refreshToken);
    if (earlier) return earlier;
    const forget = () => runs.delete(refreshToken);
    const result = run(user);
    runs.set(refreshToken, result);
    underWay.add(result);
    const end = () => underWay.delete(result);
    result.then(end, end);
    result.then(forget, (failure) =>
      meaningOf(failure) === 'signIn' ? onceReplaced(refreshToken, forget) : forget(),
    );
    return result;
  };
}

/** The tokens so far. Any other is that of a new sign-in. */
const known = new Set<string | undefined>();

/** The tokens that have replaced each used refresh token. */
const successors = new Map<string, TokenPair>();

/** The newest tokens for somebody who has old ones, such as a copy of a user's record. */
export function newestPair<Pair extends Partial<TokenPair>>(pair: Pair): Pair | TokenPair {
  const next = successors.get(pair.refreshToken ?? '');
  return next ? newestPair(next) : pair;
}

const token = v.pipe(
  v.string(),
  v.check((text) => !!text),
);
const tokenPair = v.object({ accessToken: token, refreshToken: token });
const renewal = v.object({
  userId: v.optional(v.string()),
  oldRefreshToken: token,
  ...tokenPair.entries,
});

async function requestPair(refreshToken: string): Promise<TokenPair> {
  const { settings } = globalStore.getState().app;
  if (!settings?.tavo) throw didFail();
  const response = await send(settings.tavo + DEFAULTS.UAEndPoints.refreshToken, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json', 'X-Tavo-Client': DEFAULTS.tavoClientID },
    body: JSON.stringify({ refreshToken }),
    limit: LONGEST,
  });
  const answer = membersOf(fromJson(response.text));
  if (answer.type && answer.ok !== true) throw refusalOf(answer);
  if (!v.is(tokenPair, answer)) throw didFail();
  return { accessToken: answer.accessToken, refreshToken: answer.refreshToken };
}

/** Notes new tokens for a user, who may still be signing in. Returns the actions that store them. */
function replace({ oldRefreshToken, ...user }: v.Infer<typeof renewal>) {
  const { accessToken, refreshToken } = user;
  successors.set(oldRefreshToken, { accessToken, refreshToken });
  // Tokens from the service are always valid, even if it returns an old one again.
  successors.delete(refreshToken);
  known.add(accessToken);
  const data = { ...user, oldRefreshToken };
  return [setNewTokens(data), setNewTokensTmp(data)];
}

/** Refresh tokens that the service doesn't take. */
const refused = new Set<string | undefined>();

/** Once a renewal is refused, only another tab can have used the token up, and stored new ones. */
async function pairOfOtherTab({ userId, refreshToken }: Partial<UserRecord>) {
  refused.add(refreshToken);
  const stored = await handedDown.storedTokens(userId);
  return stored.find(
    ({ refreshToken: token }) => token && !successors.has(token) && !refused.has(token),
  );
}

/** Returns new tokens once they are on the device, even if somebody else is signed in by now. */
async function renew(user: Partial<UserRecord>): Promise<TokenPair> {
  const newest = newestPair(user);
  if (newest !== user) return newest as TokenPair;
  const { refreshToken } = user;
  // Somebody who is signing in may not know yet who they are.
  const { userId } = isStored(refreshToken!) ? storedUser() : user;
  const pair = await requestPair(refreshToken!).catch(async (failure) => {
    const other =
      meaningOf(failure) === 'signIn' && (await pairOfOtherTab({ userId, refreshToken }));
    // A browser without locks lets two tabs ask at once. The other one has told its tokens meanwhile.
    if (successors.has(refreshToken!)) return newestPair(user) as TokenPair;
    if (!other) throw failure;
    // Those may have ended too.
    return renew({ userId, ...other });
  });
  const renewed = { userId, oldRefreshToken: refreshToken!, ...pair };
  tabs.tell(renewed);
  if (isStored(refreshToken!))
    await Promise.race([handedDown.keepTokens(renewed).catch(() => {}), wait(LONGEST_KEEPING)]);
  // The old tokens are no longer valid. If the app ends now, the next start must find the new ones.
  await handedDown.dispatchKept(...replace(renewed));
  return pair;
}

/** Two viewers in two tabs don't wait for each other. */
const askForTokens = sharedRun((user) =>
  tabs.alone(`renewal ${user.userId ?? ''}`, () => renew(user)),
);

/**
 * Takes the tokens that other tabs have renewed: the old ones have ended here too. A tab that is just
 * starting may still read the old ones from the device, so it takes the new ones once that is done.
 */
export const followOtherTabs = (restored: Promise<void>): Unsubscribe =>
  tabs.subscribe((report) => {
    const take = () => {
      if (v.is(renewal, report)) replace(report).forEach((one) => globalStore.dispatch(one));
    };
    void restored.then(take, take);
  });

/** Renews the tokens of somebody who may still be signing in. */
export const refreshTavoToken = (user: Partial<UserRecord>): Promise<TokenPair> =>
  withPatience(askForTokens(user));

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

const replaceTokens = sharedRun(async (user): Promise<string> => {
  const old = user.refreshToken!;
  const pause = pauses.get(old);
  if (pause?.tries.isResting()) throw pause.failure;
  try {
    const { accessToken, refreshToken } = await askForTokens(user);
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

/** Renews the stored user's tokens, and signs the user out if the service refuses. */
export const refreshToken = (user?: Partial<UserRecord>): Promise<string> =>
  withPatience(replaceTokens(user));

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
export async function renewFor(
  calls: string[],
  refusal: unknown,
  isChange: boolean,
): Promise<string> {
  const { accessToken: token, userId } = storedUser();
  if (!known.has(token)) refusals.clear();
  known.add(token);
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

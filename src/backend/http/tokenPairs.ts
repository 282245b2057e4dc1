import { DEFAULTS } from '@/core/settings/defaults';
import * as v from '@/core/shapes';
import { globalStore } from '@/core/store/globalStore';
import { Failure, failureCode, meaningOf, membersOf } from '@/core/values/failures';
import { fromJson } from '@/core/values/fromJson';
import { wait } from '@/core/values/wait';
import type { Unsubscribe } from '@/device/createListeners';
import { browserTabs } from '@/device/system/browserTabs';
import { handedDown } from '../handedDown';
import { storedUser } from '../user/currentUser';
import { setNewTokens, setNewTokensTmp, type TokenPair } from '../user/userEvents';
import type { UserRecord } from '../user/userRecord';
import { send } from './send';

/*
 * Exchanges an old refresh token for new tokens, and brings these to the store, the device and the
 * other tabs. `renewal.ts` decides when a call may ask for new tokens.
 */

const didFail = () => new Failure({ type: 'REFRESH_TOKEN_DID_FAIL' });

/**
 * How long to wait for new tokens. The service may already have used up the old refresh token: if
 * the app gave up and sent that again, the viewer would be signed out.
 */
const LONGEST = 90_000;
/**
 * How long to wait until the new tokens are on the device. If the storage doesn't answer, the calls
 * must go on all the same.
 */
const LONGEST_KEEPING = 1000;

/**
 * After a refusal with one of these statuses, the user must sign in again. The service puts the
 * status into the body of its answer.
 */
const SESSION_OVER = [401, 403, 422];

function refusalOf(answer: Record<string, unknown>): Failure {
  const status = Number(answer.status) || undefined;
  const isOver = !!status && SESSION_OVER.includes(status);
  const meaning = isOver ? 'signIn' : 'later';
  return new Failure({ type: failureCode(answer), status, body: answer, meaning });
}

export const isStored = (refreshToken: string) => storedUser().refreshToken === refreshToken;

function onceReplaced(refreshToken: string, tell: () => void): void {
  if (!isStored(refreshToken)) return tell();
  const stop = globalStore.subscribe(() => {
    if (isStored(refreshToken)) return;
    stop();
    tell();
  });
}

const underWay = new Set<Promise<unknown>>();

/** Whether new tokens are on their way. If the app restarted its code now, they would be lost. */
export const isRenewing = (): boolean => underWay.size > 0;

export const renewalsOver = async (): Promise<void> => {
  while (isRenewing()) await Promise.allSettled(underWay);
};

/**
 * A refresh token can be used only once, so all callers with the same token share one renewal. If
 * the service has refused the token, asking again is useless: later callers get the same refusal,
 * until the token has left the store.
 */
export function sharedRun<Result>(run: (user: Partial<UserRecord>) => Promise<Result>) {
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

/**
 * The access tokens that came from a renewal, or with which a call was refused before. Any other
 * token may come from a new sign-in: if such a token is refused, `renewAfterRefusal` forgets the
 * earlier refusals.
 */
export const knownTokens = new Set<string | undefined>();

/** The tokens that have replaced each used refresh token. */
const successors = new Map<string, TokenPair>();

/** The newest tokens of a user: `pair` itself, or those that have replaced it since it was read. */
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

/** Notes new tokens, and returns the actions that store them. */
function noteSuccessor({ oldRefreshToken, ...user }: v.Infer<typeof renewal>) {
  const { accessToken, refreshToken } = user;
  successors.set(oldRefreshToken, { accessToken, refreshToken });
  // The service may return an old refresh token again. Then that one is valid, and nothing replaces
  // it.
  successors.delete(refreshToken);
  knownTokens.add(accessToken);
  const data = { ...user, oldRefreshToken };
  return [setNewTokens(data), setNewTokensTmp(data)];
}

/** The refresh tokens that the service has refused. */
const refused = new Set<string | undefined>();

/**
 * Call it when the service has refused a refresh token: another tab may have used it up. Returns
 * the new tokens that the other tab has stored, if there are any.
 */
async function pairOfOtherTab({ userId, refreshToken }: Partial<UserRecord>) {
  refused.add(refreshToken);
  const stored = await handedDown.storedTokens(userId);
  return stored.find(
    ({ refreshToken: token }) => token && !successors.has(token) && !refused.has(token),
  );
}

/**
 * Gets new tokens, stores them on the device, and returns them. They are stored for their user even
 * if somebody else has signed in meanwhile.
 */
async function fetchSuccessor(user: Partial<UserRecord>): Promise<TokenPair> {
  const newest = newestPair(user);
  if (newest !== user) return newest as TokenPair;
  const { refreshToken } = user;
  // The caller's copy of the record may lack the id: somebody who is signing in gets it late.
  const { userId } = isStored(refreshToken!) ? storedUser() : user;
  const pair = await requestPair(refreshToken!).catch(async (failure) => {
    const other =
      meaningOf(failure) === 'signIn' && (await pairOfOtherTab({ userId, refreshToken }));
    // If the browser has no locks for `browserTabs.alone`, two tabs may renew the same token at
    // once. The other tab may have sent its new tokens here meanwhile.
    if (successors.has(refreshToken!)) return newestPair(user) as TokenPair;
    if (!other) throw failure;
    // The other tab's tokens may have expired too, so renew them.
    return fetchSuccessor({ userId, ...other });
  });
  const renewed = { userId, oldRefreshToken: refreshToken!, ...pair };
  browserTabs.tell(renewed);
  if (isStored(refreshToken!))
    await Promise.race([handedDown.keepTokens(renewed).catch(() => {}), wait(LONGEST_KEEPING)]);
  // The old tokens are no longer valid. If the app ends now, the next start must find the new ones.
  await handedDown.dispatchKept(...noteSuccessor(renewed));
  return pair;
}

/** Renews a user's tokens, in only one tab at a time. */
export const renewPair = sharedRun((user) =>
  browserTabs.alone(`renewal ${user.userId ?? ''}`, () => fetchSuccessor(user)),
);

/**
 * Takes over the new tokens of other tabs, because the old ones no longer work here either. A tab
 * that is just starting first reads its store from the device (`restored`). Otherwise the old
 * tokens on the device could replace the new ones.
 */
export const followRenewals = (restored: Promise<void>): Unsubscribe =>
  browserTabs.subscribe((report) => {
    const take = () => {
      if (v.is(renewal, report)) noteSuccessor(report).forEach((one) => globalStore.dispatch(one));
    };
    void restored.then(take, take);
  });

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
 * How an old refresh token becomes a new pair of tokens: for the store, the device and the other
 * tabs. When a call may ask for that is decided in `renewal.ts`.
 */

const didFail = () => new Failure({ type: 'REFRESH_TOKEN_DID_FAIL' });

/**
 * How long to wait for new tokens. Even a late answer counts, because the service has used up the
 * old token by then: a second renewal would be refused, and sign the viewer out.
 */
const LONGEST = 90_000;
/** A storage that doesn't answer must not hold up the calls. */
const LONGEST_KEEPING = 1000;

/**
 * The service puts a status into the text of its answer. After one of these, the user must sign in
 * again.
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
 * A refresh token can be used only once, so all callers share one renewal. A refusal is remembered
 * until the token has left the store, so that signing out doesn't ask again.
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

/** The access tokens that were refused or renewed so far. Any other is that of a new sign-in. */
export const knownTokens = new Set<string | undefined>();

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
 * The service also refuses a token that another tab has used up. Returns the new ones that the
 * other tab has stored, if there are any.
 */
async function pairOfOtherTab({ userId, refreshToken }: Partial<UserRecord>) {
  refused.add(refreshToken);
  const stored = await handedDown.storedTokens(userId);
  return stored.find(
    ({ refreshToken: token }) => token && !successors.has(token) && !refused.has(token),
  );
}

/** Returns new tokens once they are on the device, even if somebody else is signed in by now. */
async function fetchSuccessor(user: Partial<UserRecord>): Promise<TokenPair> {
  const newest = newestPair(user);
  if (newest !== user) return newest as TokenPair;
  const { refreshToken } = user;
  // The caller's copy of the record may lack the id: somebody who is signing in gets it late.
  const { userId } = isStored(refreshToken!) ? storedUser() : user;
  const pair = await requestPair(refreshToken!).catch(async (failure) => {
    const other =
      meaningOf(failure) === 'signIn' && (await pairOfOtherTab({ userId, refreshToken }));
    // In a browser without locks, two tabs may ask at once. The other one may have sent its new
    // tokens here meanwhile.
    if (successors.has(refreshToken!)) return newestPair(user) as TokenPair;
    if (!other) throw failure;
    // The other tab's tokens may have ended too, so renew them.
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

/**
 * Renews a user's tokens, in only one tab at a time. Tabs with different users don't wait for each
 * other.
 */
export const renewPair = sharedRun((user) =>
  browserTabs.alone(`renewal ${user.userId ?? ''}`, () => fetchSuccessor(user)),
);

/**
 * Takes the tokens that other tabs have renewed: the old ones have ended here too. A tab that is
 * just starting may still read the old ones from the device, so it takes the new ones after that.
 */
export const followRenewals = (restored: Promise<void>): Unsubscribe =>
  browserTabs.subscribe((report) => {
    const take = () => {
      if (v.is(renewal, report)) noteSuccessor(report).forEach((one) => globalStore.dispatch(one));
    };
    void restored.then(take, take);
  });

/*
 * Checks how calls with a refused token get new tokens and are repeated, from `http.ts` down
 * through `refreshFetch`. A test sets how the fake services answer, signs a user in, starts calls,
 * moves the fake clock and then counts the requests in `sent`. Pauses end only when the test
 * advances the timers, so a call that must wait is started first and awaited afterwards. The tests
 * share the store, the `logout` mock and the functions given to `handDown`, so a test that
 * replaces `storedTokens` puts an empty one back at its end.
 */
import { signIn, startFakeServices, type SentRequest } from '@/app/testing/fakeServices';
import { changeLife } from '@/app/testing/phone/life';
import { phoneRests } from '@/app/testing/phone/phone';
import { playedLogins } from '@/app/testing/phone/sharedLogins';
import { startStopLife } from '@/core/life/lifeActions';
import { noteReconnection, onReconnection } from '@/core/life/reconnections';
import * as v from '@/core/shapes';
import { globalStore } from '@/core/store/globalStore';
import { meaningOf, membersOf } from '@/core/values/failures';
import { wait } from '@/core/values/wait';
import { browserTabs } from '@/device/system/browserTabs';
import { handDown } from '../handedDown';
import { storedUser } from '../user/currentUser';
import { userLoggedIn, userLoggedOut } from '../user/userEvents';
import * as http from './http';
import { refreshFetch } from './refreshFetch';
import { refreshTavoToken } from './renewal';
import { followRenewals, isRenewing } from './tokenPairs';

/**
 * The shape is needed although it accepts anything: without one, `callSealed` returns undefined
 * and never opens the answer.
 */
const get = (service: 'friends' | 'account', path: string) => http.get(service, path, v.unknown());

/**
 * This is the thunk itself, not the function that makes it. So it counts the logouts that were
 * dispatched.
 */
const logout = jest.fn();

const isRenewal = ({ url }: SentRequest) => url === 'https://tavo.example/token/refresh';
const REFUSED = { status: 401, body: { type: 'INVALID_TOKEN' } };

/**
 * Goes on counting from test to test, so no two renewals of `startExpired` give out tokens of the
 * same name.
 */
let renewals = 0;
/**
 * Starts services that refuse every token, as if it had expired, except those that they have given
 * out themselves.
 */
function startExpired(renewal?: object | Error) {
  // Holds whole `Authorization` headers. It stays empty if `renewal` is given, because the renewal
  // is then answered before a name is added, and so every other call is refused.
  const good = new Set<string>();
  return startFakeServices((request) => {
    if (!isRenewal(request)) {
      const token = request.headers.get('Authorization') ?? '';
      return good.has(token) ? { sealed: { ok: 1 } } : REFUSED;
    }
    if (renewal) return renewal instanceof Error ? renewal : { body: renewal };
    const name = `new-${++renewals}`;
    good.add(`Bearer ${name}`);
    return { body: { accessToken: name, refreshToken: `refresh-${name}` } };
  });
}

beforeEach(() => {
  jest.useFakeTimers();
  handDown({ logout: () => logout });
});
afterEach(() => {
  jest.useRealTimers();
  jest.clearAllMocks();
});

/**
 * Waits for all outcomes while five seconds pass. `allSettled` takes hold of the calls before the
 * clock moves, so one that fails meanwhile is no unhandled rejection.
 */
const settled = async (calls: Promise<unknown>[]) => {
  const all = Promise.allSettled(calls);
  await jest.advanceTimersByTimeAsync(5000);
  return all;
};

test('a call with an old token still goes when the app leaves the front, where Android stops the timers', async () => {
  startExpired();
  signIn();
  const call = jest.fn();
  void get('friends', 'profile/1').then(call);
  await jest.advanceTimersByTimeAsync(10);
  changeLife('background');
  // Only promises go on here, and no timer fires. The call must therefore finish without the pause
  // that it may have been waiting for.
  for (let turn = 0; turn < 50; turn++) await Promise.resolve();
  expect(call).toHaveBeenCalled();
  changeLife('active');
});

test('calls refused together share one renewal and are repeated once each', async () => {
  const sent = startExpired();
  const { refreshToken } = signIn();
  const calls = await settled([1, 2, 3, 4, 5].map((id) => get('friends', `profile/${id}`)));

  expect(calls.map(({ status }) => status)).toEqual(Array(5).fill('fulfilled'));
  expect(sent.filter(isRenewal).map(({ body }) => body)).toEqual([{ refreshToken }]);
  // Five refused calls, one renewal and five repeated calls make 11. So the request at index 10 is
  // a repeated one and must carry the new token.
  expect(sent).toHaveLength(11);
  const { accessToken } = storedUser();
  expect(sent[10].headers.get('Authorization')).toBe(`Bearer ${accessToken}`);
  await phoneRests();
  expect(playedLogins.own).toContain(storedUser().refreshToken);
});

test('a call refused after the renewal of another is only repeated', async () => {
  const sent = startExpired();
  signIn();
  const answers: (() => void)[] = [];
  const quick = global.fetch;
  global.fetch = jest.fn(async (...args: Parameters<typeof fetch>) => {
    const response = await quick(...args);
    // Holds back the first answer to `slow`, which is a refusal of the old token already. By the
    // time it is let go, `quick` has renewed the tokens. The repeated call finds `answers` filled
    // and isn't held.
    if (String(args[0]).endsWith('slow') && !answers.length) {
      await new Promise<void>((resolve) => answers.push(resolve));
    }
    return response;
  }) as typeof fetch;
  const slow = get('friends', 'slow');
  await settled([get('friends', 'quick')]);
  answers[0]();
  await expect(slow).resolves.toEqual({ ok: 1 });
  expect(sent.filter(isRenewal)).toHaveLength(1);
});

test('status 400 is no reason to renew, whatever its body says', async () => {
  const sent = startFakeServices(() => ({ ...REFUSED, status: 400 }));
  signIn();
  await expect(get('friends', 'get')).rejects.toMatchObject({ type: 'INVALID_TOKEN' });
  expect(sent).toHaveLength(1);
});

// Each row has the answer to the renewal and the logouts that must follow. A refusal counts
// whether its status is a number or a text. A 503, a pair without its refresh token and a broken
// connection say nothing about the viewer's right to stay, so nobody is logged out.
test.each([
  [{ type: 'INVALID_GRANT', status: 401 }, 1],
  [{ type: 'INVALID_GRANT', status: '422' }, 1],
  [{ type: 'X', status: 503 }, 0],
  [{ accessToken: 'alone' }, 0],
  [new TypeError('fetch failed'), 0],
])('renewal answered with %p: %i logouts', async (answer, logouts) => {
  const sent = startExpired(answer);
  const pair = signIn();
  // Signing out makes a call too. It is refused like the others, but mustn't begin another renewal.
  logout.mockImplementation(() => void get('account', 'unsubscribe').catch(() => undefined));
  const calls = await settled([get('friends', 'a'), get('friends', 'b')]);
  expect(calls.map(({ status }) => status)).toEqual(['rejected', 'rejected']);
  expect(logout).toHaveBeenCalledTimes(logouts);
  expect(sent.filter(isRenewal)).toHaveLength(1);
  // Whatever the answer was, the old pair is still stored, as no complete new one has come.
  expect(storedUser()).toMatchObject(pair);
});

describe('while new tokens can’t be had', () => {
  const press = () => http.post('account', 'set-profiledata', { username: 'Lo' });
  // The time from which renewals succeed. Infinity means never, until a test sets it.
  let back = Infinity;
  let sent: SentRequest[];
  // Reads `sent` at each call, because `beforeEach` puts a new list there for every test.
  const renewed = () => sent.filter(isRenewal).length;

  beforeEach(() => {
    back = Infinity;
    sent = startFakeServices((request) => {
      const isGood = request.headers.get('Authorization') === 'Bearer back';
      if (!isRenewal(request)) return isGood ? { sealed: {} } : REFUSED;
      if (Date.now() < back) return { status: 503, body: { type: 'DB_ERROR' } };
      return { body: { accessToken: 'back', refreshToken: 'refresh back' } };
    });
    signIn();
  });

  test.each([
    ['screens', 9, () => get('friends', 'profile/1')],
    ['somebody who presses again and again', 25, press],
  ])('%s ask for them %i times in the first minute at most', async (_, most, call) => {
    // One call begins each second, so without pauses there could be up to 60 renewals. The limits
    // are 9 for screens and 25 for presses.
    for (let second = 0; second < 60; second++) {
      call().catch(() => {});
      await jest.advanceTimersByTimeAsync(1000);
    }
    expect(renewed()).toBeLessThanOrEqual(most);
    expect(logout).not.toHaveBeenCalled();
  });

  test('what waits on the phone and calls by itself asks for them hardly more often than a screen', async () => {
    const waiting = ['vote', 'prediction', 'account'] as const;
    for (let call = 0; call < 120; call++) {
      http.post(waiting[call % 3], 'set', {}).catch(() => {});
      await jest.advanceTimersByTimeAsync(5000);
    }
    // These calls have taken ten minutes.
    expect(renewed()).toBeLessThanOrEqual(50);
  });

  test('what has called in vain before tries at once when the phone goes into a pocket', async () => {
    const call = () => http.post('vote', 'set', {});
    // Go on until nine renewals have failed: then a long pause has just begun.
    while (renewed() < 9) {
      call().catch(() => {});
      await jest.advanceTimersByTimeAsync(1000);
    }
    back = Date.now();
    // A renewal begun now would succeed. That this call still fails with the old error shows that
    // the pause is in force and no renewal was tried.
    await expect(get('friends', 'profile/1')).rejects.toMatchObject({ type: 'DB_ERROR' });
    globalStore.dispatch(startStopLife(false));
    changeLife('background');
    const last = jest.fn();
    call().then(last, () => {});
    // Moves the clock by nothing, so the call has to succeed without any pause. `last` is called
    // only on success.
    await jest.advanceTimersByTimeAsync(0);
    changeLife('active');
    expect(last).toHaveBeenCalled();
  });

  test('a press tries at once, although the screens still wait', async () => {
    // Go on until seven renewals have failed: then a long pause has just begun.
    while (renewed() < 7) {
      get('friends', 'profile/1').catch(() => {});
      await jest.advanceTimersByTimeAsync(1000);
    }
    back = Date.now();
    await expect(get('friends', 'profile/1')).rejects.toMatchObject({ type: 'DB_ERROR' });
    const pressed = press().then(() => Date.now() - back);
    await jest.advanceTimersByTimeAsync(10_000);
    // The press began at `back`, so this is how long it took: 4.1 seconds at most, while the
    // screens' pause goes on.
    expect(await pressed).toBeLessThanOrEqual(4100);
  });
});

test('a screen has what it lacks within half a minute after new tokens can be had again', async () => {
  // The random part of the pauses is by turns as short and as long as it can be.
  let count = 0;
  jest.spyOn(Math, 'random').mockImplementation(() => (count++ % 2 ? 0.99 : 0));
  noteReconnection();
  const waits = [];
  // The outages differ by ten seconds, so that new tokens return at different points of the pauses
  // between attempts.
  for (const outage of [100, 110, 120, 130, 140]) {
    const back = Date.now() + outage * 1000;
    startFakeServices((request) => {
      if (!isRenewal(request))
        return request.headers.get('Authorization') === 'Bearer new' ? { sealed: {} } : REFUSED;
      if (Date.now() < back) return new TypeError('Connection reset');
      return { body: { accessToken: 'new', refreshToken: 'new refresh' } };
    });
    signIn();
    let loadedAt = Infinity;
    // Runs once by hand and again whenever `onReconnection` calls it. It may succeed more than
    // once, so the earliest time is kept.
    const load = () =>
      void get('friends', 'profile').then(
        () => (loadedAt = Math.min(loadedAt, Date.now())),
        () => {},
      );
    const close = onReconnection(load, 'friends');
    load();
    // Goes on for 70 seconds after the outage. If nothing has loaded by then, `loadedAt` is still
    // Infinity and the last check fails.
    await jest.advanceTimersByTimeAsync(outage * 1000 + 70_000);
    close();
    waits.push((loadedAt - back) / 1000);
  }
  jest.mocked(Math.random).mockRestore();
  expect(Math.max(...waits)).toBeLessThanOrEqual(31);
});

test('a refusal is forgotten with its token, a failure of the moment at once', async () => {
  const sent = startExpired({ type: 'INVALID_GRANT', status: 403 });
  const pair = signIn();
  await settled([get('friends', 'a')]);
  globalStore.dispatch(userLoggedOut());
  globalStore.dispatch(userLoggedIn({ userId: 'lo', ...pair }));
  await settled([get('friends', 'a')]);
  // The second login brings back the same pair. A refusal remembered beyond the logout would stop
  // its renewal, and the count would stay at one.
  expect(sent.filter(isRenewal)).toHaveLength(2);
});

test('nobody gets the tokens or the calls of another user', async () => {
  const sent = startExpired();
  signIn('lo');
  const call = get('friends', 'get');
  // The expectation is attached before time moves on, so that the rejection has a handler when it
  // comes.
  const outcome = expect(call).rejects.toMatchObject({ type: 'INVALID_TOKEN' });
  await jest.advanceTimersByTimeAsync(500);
  const pair = signIn('tuva');
  await settled([outcome]);

  const { users } = globalStore.getState().user;
  expect(users.tuva).toMatchObject(pair);
  expect(users.lo.accessToken).toMatch(/^new-/);
  // These are the refused call of `lo` and the renewal. The new tokens still go to `lo`, but the
  // call isn't repeated, since `tuva` is the current user by then.
  expect(sent).toHaveLength(2);
});

test('a tab that has slept takes the tokens that another one has stored', async () => {
  const good = ['stored'];
  const sent = startFakeServices((request) => {
    if (!isRenewal(request)) {
      const isGood = request.headers.get('Authorization') === `Bearer ${good.at(-1)}`;
      return isGood ? { sealed: {} } : REFUSED;
    }
    const { refreshToken } = membersOf(request.body);
    if (refreshToken !== 'stored too') return { body: { type: 'INVALID_GRANT', status: 401 } };
    good.push('new');
    return { body: { accessToken: 'new', refreshToken: 'new too' } };
  });
  // The user's own refresh token is refused below, and only `stored too` is accepted. So the call
  // can succeed only if the renewal turns to this pair.
  const storedTokens = async () => [{ accessToken: 'stored', refreshToken: 'stored too' }];
  handDown({ storedTokens });
  signIn();
  const [call] = await settled([get('friends', 'get')]);
  expect(call.status).toBe('fulfilled');
  expect(storedUser()).toMatchObject({ accessToken: 'new', refreshToken: 'new too' });

  // The refresh token that the other tab has stored was used above, so it can't help again.
  signIn();
  await settled([get('friends', 'get')]);
  // The first call takes two renewals, one refused with the user's own token and one accepted with
  // the stored token. The second call takes one more, which is refused and ends in the logout.
  expect(sent.filter(isRenewal)).toHaveLength(3);
  expect(logout).toHaveBeenCalledTimes(1);
  handDown({ storedTokens: async () => [] });
});

test('tokens of another tab count while this one starts, and while it is refused', async () => {
  const subscribe = jest.spyOn(browserTabs, 'subscribe');
  let restore = () => {};
  // The promise stands for the reading of the stored state, and `restore` ends it. `hear` is the
  // listener that `followRenewals` has registered, so calling it acts as a message from another
  // tab.
  followRenewals(new Promise((resolve) => (restore = resolve)));
  const [[hear]] = subscribe.mock.calls;
  const old = { accessToken: 'read', refreshToken: 'read too' };
  const told = { accessToken: 'told', refreshToken: 'told too' };
  // The message comes before its user is in the store. It must be remembered until the older pair
  // has been read, and then replace it, as `oldRefreshToken` matches that pair.
  hear({ userId: 'lo', oldRefreshToken: old.refreshToken, ...told });
  await jest.advanceTimersByTimeAsync(10);
  globalStore.dispatch(userLoggedIn({ userId: 'lo', ...old }));
  restore();
  await jest.advanceTimersByTimeAsync(10);
  expect(storedUser()).toMatchObject(told);

  const next = { accessToken: 'next', refreshToken: 'next too' };
  startFakeServices((request) => {
    if (isRenewal(request)) return { body: { type: 'INVALID_GRANT', status: 401 } };
    return request.headers.get('Authorization') === 'Bearer next' ? { sealed: {} } : REFUSED;
  });
  const used = signIn();
  handDown({
    async storedTokens() {
      // The other tab's message arrives while the stored tokens are being read. The device returns
      // only the pair that was refused, so the call can succeed only with what was heard.
      hear({ userId: 'lo', oldRefreshToken: used.refreshToken, ...next });
      return [used];
    },
  });
  expect(await settled([get('friends', 'get')])).toMatchObject([{ status: 'fulfilled' }]);
  expect(storedUser()).toMatchObject(next);
  expect(logout).not.toHaveBeenCalled();
  handDown({ storedTokens: async () => [] });
});

test('a refusal that comes after its viewer has left signs nobody else out', async () => {
  startFakeServices(async (request) => {
    if (!isRenewal(request)) return REFUSED;
    // The refusal takes eight seconds. `lo` leaves after one, so it arrives when `otto` is signed
    // in, who must stay so.
    await wait(8000);
    return { body: { type: 'INVALID_GRANT', status: 401 } };
  });
  signIn('lo');
  const call = get('friends', 'get').catch(() => 'failed');
  await jest.advanceTimersByTimeAsync(1000);
  globalStore.dispatch(userLoggedOut());
  signIn('otto');
  await jest.advanceTimersByTimeAsync(8000);
  expect(await call).toBe('failed');
  expect(logout).not.toHaveBeenCalled();
});

test('new tokens are kept also in the background, where no timer runs', async () => {
  startExpired();
  signIn();
  const call = get('friends', 'get');
  // Gives promises many turns without moving the clock. The new pair must be in the store by then,
  // even if the call itself still waits.
  for (let turn = 0; turn < 100; turn++) await Promise.resolve();
  expect(storedUser().refreshToken).toBe(`refresh-new-${renewals}`);
  await settled([call]);
});

// The numbers are the second at which the first renewal is answered, the second by which it is
// over, and the renewals expected in all. An answer at 31 still serves later calls, so one renewal
// is enough. One that never comes is given up by 90, and a second is needed.
test.each([
  ['comes late', 31, 31, 1],
  ['never comes', Infinity, 90, 2],
])(
  'calls wait half a minute for a renewal whose answer %s',
  async (_, answered, over, renewals) => {
    let first = answered;
    const sent = startFakeServices(async (request) => {
      if (!isRenewal(request))
        return request.headers.get('Authorization') === 'Bearer heard'
          ? { sealed: 'yes' }
          : REFUSED;
      const seconds = first;
      // Only the first renewal is slow. Any later one is answered without delay.
      first = 0;
      if (seconds === Infinity) await new Promise(() => {});
      await wait(seconds * 1000);
      return { body: { accessToken: 'heard', refreshToken: 'heard too' } };
    });
    signIn();
    const failed = jest.fn();
    for (const path of ['get', 'votes']) get('friends', path).catch(failed);
    await jest.advanceTimersByTimeAsync(29_900);
    expect(failed).not.toHaveBeenCalled();
    await jest.advanceTimersByTimeAsync(200);
    expect(failed.mock.calls).toMatchObject([[{ meaning: 'noAnswer' }], [{ meaning: 'noAnswer' }]]);
    // The first renewal is still under way, and may have used up the old refresh token. A second
    // renewal could then sign the viewer out, so this call must wait.
    const call = get('friends', 'get');
    // This is second 30.9, just before the late answer at 31. The new call has been refused too,
    // but must join the renewal under way.
    await jest.advanceTimersByTimeAsync(800);
    expect(sent.filter(isRenewal)).toHaveLength(1);
    expect(isRenewing()).toBe(true);
    void call.catch(() => {});
    // Moves on to second 31.9 if the answer is late, or to 90.9 if it never comes.
    await jest.advanceTimersByTimeAsync((over - 30) * 1000);
    // Let the pause after a failed renewal end.
    await jest.advanceTimersByTimeAsync(1000);
    expect(await settled([get('friends', 'get')])).toMatchObject([{ value: 'yes' }]);
    expect(sent.filter(isRenewal)).toHaveLength(renewals);
    expect(isRenewing()).toBe(false);
    expect(logout).not.toHaveBeenCalled();
  },
);

test('a sign-in that renews by itself shares its renewal too', async () => {
  const sent = startExpired();
  const pair = signIn();
  const [own] = await settled([refreshTavoToken(pair), get('friends', 'get')]);
  expect(own).toMatchObject({ value: { refreshToken: storedUser().refreshToken } });
  // The renewal called directly and the one that the refused call needs must be the same request.
  expect(sent.filter(isRenewal)).toHaveLength(1);
});

test('a service that keeps its refresh tokens is asked each time', async () => {
  const good: string[] = [];
  const sent = startFakeServices((request) => {
    if (!isRenewal(request)) {
      const isGood = request.headers.get('Authorization') === `Bearer ${good.at(-1)}`;
      return isGood ? { sealed: {} } : REFUSED;
    }
    good.push(`kept-${good.length}`);
    return {
      body: { accessToken: good.at(-1), refreshToken: membersOf(request.body).refreshToken },
    };
  });
  signIn();
  await settled([get('friends', 'a')]);
  // Makes `kept-0` out of date, as only the last entry is accepted. The next renewal has to send
  // the same refresh token again, and gets `kept-2`.
  good.push('expired');
  const [call] = await settled([get('friends', 'a')]);
  expect(call.status).toBe('fulfilled');
  expect(sent.filter(isRenewal)).toHaveLength(2);
});

test('a failure of the JSON kind tells status and body, whatever a gateway has sent', async () => {
  const request = { url: 'https://tavo.example/users/me' };
  startFakeServices(() => ({ status: 502, body: '<html>' }));
  await expect(refreshFetch('fetchWithToken', request)).rejects.toMatchObject({
    meaning: 'later',
    status: 502,
    body: '<html>',
  });
  startFakeServices(() => ({ body: { errors: [{ message: 'first' }, { message: 'second' }] } }));
  await expect(refreshFetch('fetchWithToken', request)).rejects.toMatchObject({
    body: { message: 'first' },
  });
  startFakeServices(() => new Error('fetch failed: UnknownHostException'));
  await expect(refreshFetch('fetchWithToken', request)).rejects.toThrow('Network request failed');
});

test.each([
  ['sealed', () => get('friends', 'get')],
  ['plain', () => http.callJson('groups', 'groupsettings', {}, v.unknown())],
])(
  'an empty success to a read call is no answer, as of a connection that broke: %s',
  async (_, read) => {
    startFakeServices(() => ({ body: '' }));
    signIn();
    const failure = await read().catch((cause: unknown) => cause);
    expect(['noAnswer', 'later']).toContain(meaningOf(failure));
    // A call that changes something is different: its shape allows undefined, so an answer that
    // can't be opened counts as success.
    await expect(http.post('friends', 'set', {}, v.unknown())).resolves.toBeUndefined();
  },
);

test('"nada" gives the token at once, or nothing after a second', async () => {
  startFakeServices(() => ({}));
  const nothing = jest.fn();
  void refreshFetch('nada').then(nothing);
  // Nobody is signed in yet, so the wait must last the full second: nothing at 999 milliseconds,
  // undefined at 1000.
  await jest.advanceTimersByTimeAsync(999);
  expect(nothing).not.toHaveBeenCalled();
  await jest.advanceTimersByTimeAsync(1);
  expect(nothing).toHaveBeenCalledWith(undefined);
  const { accessToken } = signIn();
  await expect(refreshFetch('nada')).resolves.toBe(accessToken);
});

/*
 * Checks `ask` on a simulated phone: an answer arrives whole or the promise rejects, and the
 * service gets what the caller gave. Though `ask` uses `XMLHttpRequest`, its calls end up at
 * `global.fetch` here, so each test sets a `fetch` of its own to play the service. The clock is
 * fake throughout and moves only when a test calls `pass`.
 */
import { BrokenLine } from '@/app/testing/phone/calls';
import { isAndroid, takeNewPhone } from '@/app/testing/phone/phone';
import { pass } from '@/app/testing/waiting';
import { wait } from '@/core/values/wait';
import { ask } from './ask';

/**
 * The calls that have reached the service since the last `answer`, as pairs of address and
 * options.
 */
let sent: [string, RequestInit?][];
const date = 'Sat, 28 Feb 2026 20:00:00 GMT';

/**
 * Every later call gets this body and status. The `date` header is the same each time, so that
 * tests can expect it in the reply.
 */
function answer(body: BodyInit | null, status = 200) {
  sent = [];
  global.fetch = async (address, order) => {
    sent.push([String(address), order]);
    return new Response(body, { status, headers: { date } });
  };
}

/**
 * The status and headers arrive, then a piece of the JSON, then the line fails. Resolving with
 * that piece would pass off half an answer as a whole one.
 */
const broken = (fault?: string) =>
  new ReadableStream({
    start(line) {
      line.enqueue(Buffer.from('{"votes": [1'));
      line.error(new Error(fault));
    },
  });

// Android stops the app's timers while the app is in the background, but answers must still arrive.
// So these tests use fake timers, which stand still too.
beforeEach(() => {
  takeNewPhone();
  jest.useFakeTimers();
});
afterEach(() => jest.useRealTimers());

test('an answer that comes in the background is heard there', async () => {
  answer('{"name": "Åsa 💛"}');
  const reply = { ok: true, status: 200, text: '{"name": "Åsa 💛"}', date };
  expect(await ask('https://vote.example', {})).toEqual(reply);
});

test('an answer that breaks off is none', async () => {
  answer(broken('unexpected end of stream'));
  await expect(ask('https://vote.example', {})).rejects.toThrow();
});

// Five minutes is more than the one minute after which an iPhone would give up, and less than the
// ten that `ask` allows.
test('an answer that takes minutes is waited for', async () => {
  global.fetch = async () => {
    await wait(5 * 60_000);
    return new Response('new tokens');
  };
  // Not awaited yet: the fake clock stands still until `pass` moves it, so the answer would never
  // come.
  const asked = ask('https://account.example', {});
  await pass(5 * 60_000);
  expect(await asked).toMatchObject({ text: 'new tokens' });
});

test.each([
  ['HEAD', null, 200, { ok: true, status: 200, text: '' }],
  ['DELETE', null, 204, { ok: true, status: 204, text: '' }],
  ['GET', 'busy', 503, { ok: false, status: 503, text: 'busy' }],
])('a %s gets its answer', async (method, body, status, expected) => {
  answer(body, status);
  expect(await ask('https://vote.example', { method })).toEqual({ ...expected, date });
});

test('a service gets what was sent, and nothing of the last viewer', async () => {
  answer('');
  const headers = { 'Content-Type': 'application/json', Authorization: 'Bearer lo' };
  await ask('https://vote.example/a', { method: 'POST', headers, body: '"💛"', cache: 'no-store' });
  // `Headers` hands out its names in lower case and sorted, so `authorization` precedes
  // `content-type`. `cache-control` comes last because `ask` adds it after the caller's headers.
  const order = expect.objectContaining({
    method: 'POST',
    headers: [
      ['authorization', 'Bearer lo'],
      ['content-type', 'application/json'],
      ['cache-control', 'no-cache, no-store'],
    ],
    body: '"💛"',
    credentials: 'omit',
  });
  expect(sent).toEqual([['https://vote.example/a', order]]);
});

// On Android, the first case counts 2: the call itself and the client's own repeat. With
// `isSentOnce`, the mark on the address keeps it at 1.
test.each([
  ['again, if the phone does so', false, isAndroid() ? 2 : 1],
  ['once, if it must not be done twice', true, 1],
])('a call whose connection breaks is made %s', async (_how, isSentOnce, times) => {
  const fetch = jest.fn().mockRejectedValue(new BrokenLine());
  global.fetch = fetch;
  const asked = ask('https://vote.example', { method: 'POST', isSentOnce });
  await expect(asked).rejects.toThrow();
  expect(fetch).toHaveBeenCalledTimes(times);
});

test('a call that is given up ends', async () => {
  const ended = jest.fn();
  global.fetch = (_address, order) => {
    order?.signal?.addEventListener('abort', ended);
    // This never settles, so only the abort can end the call.
    return new Promise(() => {});
  };
  const abort = new AbortController();
  const asked = ask('https://vote.example', { signal: abort.signal });
  await pass(0);
  expect(ended).not.toHaveBeenCalled();
  abort.abort();
  await expect(asked).rejects.toThrow();
  expect(ended).toHaveBeenCalled();
});

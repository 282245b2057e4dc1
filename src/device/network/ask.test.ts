import { playCalls, playedCalls } from '@/app/testing/phone/calls';
import { phoneRests, takeNewPhone } from '@/app/testing/phone/phone';
import type { Ask } from './ask.types';

const { ask } = jest.requireActual<{ ask: Ask }>('./ask');

playCalls();

let sent: [string, RequestInit?][];
const date = 'Sat, 28 Feb 2026 20:00:00 GMT';

/** Lets the service answer. */
function answer(body: BodyInit | null, status = 200) {
  sent = [];
  playedCalls.fetch = async (address, order) => {
    sent.push([String(address), order]);
    return new Response(body, { status, headers: { date } });
  };
}

const broken = () =>
  new ReadableStream({
    start(line) {
      line.enqueue(Buffer.from('{"votes": [1'));
      line.error(new Error('unexpected end of stream'));
    },
  });

// In the background no timer runs.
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
  answer(broken());
  await expect(ask('https://vote.example', {})).rejects.toThrow();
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
  const order = {
    method: 'POST',
    headers: [
      ['authorization', 'Bearer lo'],
      ['content-type', 'application/json'],
      ['cache-control', 'no-cache, no-store'],
    ],
    body: '"💛"',
    credentials: 'omit',
  };
  expect(sent).toEqual([['https://vote.example/a', order]]);
});

test.each([
  ['twice', false, 2],
  ['once, if it must not be done twice', true, 1],
])('a call whose connection breaks is made %s', async (_how, isSentOnce, times) => {
  answer('');
  playedCalls.breaks = () => true;
  await ask('https://vote.example', { isSentOnce }).catch(() => {});
  expect(sent).toHaveLength(times);
});

test('a call that is given up ends', async () => {
  playedCalls.fetch = () => new Promise(() => {});
  const abort = new AbortController();
  const asked = ask('https://vote.example', { signal: abort.signal });
  await phoneRests();
  expect(playedCalls.underWay).toHaveLength(1);
  abort.abort();
  await expect(asked).rejects.toThrow();
  expect(playedCalls.underWay).toHaveLength(0);
});

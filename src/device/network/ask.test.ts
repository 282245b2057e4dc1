import { DeviceEventEmitter, NativeModules } from 'react-native';

import type { Ask } from './ask.types';

const { ask } = jest.requireActual<{ ask: Ask }>('./ask');
const { Networking } = NativeModules;
global.XMLHttpRequest = jest.requireActual('react-native/Libraries/Network/XMLHttpRequest').default;

interface Reply {
  status?: number;
  body?: string;
  /** How long the service says that its answer is. */
  length?: number;
}

/** Answers as Android does: what is read as bytes must be as long as it should be, even for a HEAD. */
function answer({ status = 200, body = '', length = body.length }: Reply): void {
  const [method, , id, , , type] = Networking.sendRequest.mock.lastCall;
  const tell = (event: string, ...news: unknown[]) => DeviceEventEmitter.emit(event, [id, ...news]);
  const isBroken = length !== body.length && !(method === 'HEAD' && type === 'text');
  tell('didReceiveNetworkResponse', status, {}, 'https://vote.example');
  if (isBroken) tell('didCompleteNetworkResponse', 'unexpected end of stream', false);
  tell('didReceiveNetworkData', body);
  tell('didCompleteNetworkResponse', null, false);
}

const sent = () => {
  const [method, address, , headers, body, , , , hasCookies] = Networking.sendRequest.mock.lastCall;
  return { method, address, headers: Object.fromEntries(headers), body: body.string, hasCookies };
};

// In the background no timer runs.
beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('an answer that comes in the background is heard there', async () => {
  const asked = ask('https://vote.example', {});
  answer({ body: '{"name": "Åsa 💛"}' });
  expect(await asked).toEqual({ ok: true, status: 200, text: '{"name": "Åsa 💛"}' });
});

test('an answer that breaks off is none', async () => {
  const asked = ask('https://vote.example', {});
  answer({ body: '{"votes": [1', length: 200 });
  await expect(asked).rejects.toThrow();
});

test.each([
  ['HEAD', { length: 5000 }, { ok: true, status: 200, text: '' }],
  ['DELETE', { status: 204 }, { ok: true, status: 204, text: '' }],
  ['GET', { status: 503, body: 'busy' }, { ok: false, status: 503, text: 'busy' }],
])('a %s gets its answer', async (method, reply, expected) => {
  const asked = ask('https://vote.example', { method });
  answer(reply);
  expect(await asked).toEqual(expected);
});

test('a service gets what was sent, and nothing of the last viewer', () => {
  const headers = { 'Content-Type': 'application/json', Authorization: 'Bearer lo' };
  void ask('https://vote.example/a', {
    method: 'POST',
    headers,
    body: '"💛"',
    cache: 'no-store',
    isSentOnce: true,
  });
  expect(sent()).toEqual({
    method: 'POST',
    address: 'https://vote.example/a#once',
    headers: {
      'content-type': 'application/json',
      authorization: 'Bearer lo',
      'cache-control': 'no-cache, no-store',
    },
    body: '"💛"',
    hasCookies: false,
  });
});

test('a call that is given up ends', async () => {
  const abort = new AbortController();
  const asked = ask('https://vote.example', { signal: abort.signal });
  abort.abort();
  await expect(asked).rejects.toThrow();
  expect(Networking.abortRequest).toHaveBeenCalledWith(Networking.sendRequest.mock.lastCall[2]);
});

/*
 * Checks when a call counts as one without an answer: `send` limits the time for the whole answer
 * and rejects text that breaks off, while `whileBytesArrive` limits only the silence between
 * bytes. Fake timers move the clock, so the tests must advance it themselves.
 */
import { heldBack } from '@/app/testing/waiting';
import { unchecked } from '@/core/values/unchecked';
import { whileBytesArrive } from '@/device/storage/whileBytesArrive';
import { send } from './send';

const never = new Promise<never>(() => {});
const DEAD = new TypeError('Network request failed');

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test.each([
  ['no answer', never],
  ['an answer whose body never ends', Promise.resolve(new Response(new ReadableStream()))],
])('%s is given up after thirty seconds, as a dead network', async (_kind, answer) => {
  const fetch = jest.fn((_url: string, _options: RequestInit) => answer);
  global.fetch = unchecked(fetch);
  const failed = jest.fn();
  send('https://vote.example').catch(failed);
  await jest.advanceTimersByTimeAsync(29_999);
  expect(failed).not.toHaveBeenCalled();
  await jest.advanceTimersByTimeAsync(1);
  // `send` rejects with its own error first, but `orNoAnswer` replaces that with this message.
  expect(failed.mock.calls[0][0].message).toBe(DEAD.message);
  expect(fetch.mock.calls[0][1].signal?.aborted).toBe(true);
});

test('an answer that came while the phone slept counts', async () => {
  const held = heldBack<Response>();
  global.fetch = () => held.answer;
  const asked = send('https://account.example');
  // This moves the clock without firing timers. The limit then ends ten minutes late, which is
  // more than `OVERSLEPT`, so `send` listens for two more seconds instead of giving up.
  jest.setSystemTime(Date.now() + 10 * 60_000);
  await jest.advanceTimersByTimeAsync(30_000);
  held.release(new Response('new tokens'));
  expect(await asked).toMatchObject({ text: 'new tokens' });
});

// Only the first and last characters count, after trimming: `[{"id": "lo"}` ends with a brace but
// needs a bracket. Text that begins with neither, such as HTML or nothing, passes as whole.
test.each([
  ['{"votes": [1, 2', false],
  ['[{"id": "lo"}, ', false],
  ['[{"id": "lo"}', false],
  ['{"votes": []}\n', true],
  ['<h1>[1</h1>', true],
  ['', true],
])('the answer %j is whole: %s', async (text, isWhole) => {
  global.fetch = async () => new Response(text);
  const asked = send('https://vote.example');
  if (isWhole) expect(await asked).toMatchObject({ text });
  // Half an answer counts as none. So the viewer isn't told: whatever needs the answer asks again.
  else await expect(asked).rejects.toMatchObject({ meaning: 'noAnswer' });
});

test('a download goes on for as long as bytes arrive', async () => {
  const download = jest.fn((_signal: AbortSignal, _onProgress: () => void) => never);
  const failed = jest.fn();
  whileBytesArrive(download).catch(failed);
  const [signal, onProgress] = download.mock.calls[0];
  // Five gaps of 25 seconds make 125 in all, yet none reaches the limit of 30.
  for (let part = 0; part < 5; part++) {
    await jest.advanceTimersByTimeAsync(25_000);
    onProgress();
  }
  expect(signal.aborted).toBe(false);
  await jest.advanceTimersByTimeAsync(30_000);
  expect(signal.aborted).toBe(true);
  expect(failed).toHaveBeenCalledWith(DEAD);
});

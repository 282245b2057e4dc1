/*
 * Runs the retry helpers on a fake clock, so minutes of pauses pass at once and the asks can be
 * counted. The pauses differ by chance, so the tests check bounds instead of exact times. Whatever
 * still repeats must be stopped at the end of its test.
 */
import { pass } from '@/app/testing/waiting';
import { Failure } from '../values/failures';
import { noteReconnection } from './reconnections';
import { createDuty, createTries, keepAsking } from './tries';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const busy = new Failure({ status: 503 });

/** A service that notes at which seconds it was asked, and fails while `isDown` returns true. */
function service(isDown: () => boolean) {
  const begun = Date.now();
  const at: number[] = [];
  return {
    at,
    async ask() {
      // Noted before the throw, so failed asks count too.
      at.push((Date.now() - begun) / 1000);
      if (isDown()) throw busy;
      return 'there';
    },
  };
}

test('the longer a service is down, the less it is asked, and never by all at once', async () => {
  const phones = [1, 2, 3].map(() => service(() => true));
  const stops = phones.map(({ ask }) => keepAsking(ask, () => {}));
  await pass(10 * 60_000);
  stops.forEach((stop) => stop());
  for (const { at } of phones) {
    expect(at.filter((second) => second < 60).length).toBeLessThanOrEqual(8);
    expect(at.at(-1)! - at.at(-2)!).toBeGreaterThanOrEqual(20);
  }
  // Three different last moments show that phones which began together have drifted apart.
  expect(new Set(phones.map(({ at }) => at.at(-1))).size).toBe(3);
});

test('a pause ends when the connection is back, and the next ones are short again', async () => {
  const { at, ask } = service(() => true);
  const stop = keepAsking(ask, () => {});
  await pass(5 * 60_000);
  const before = at.length;
  noteReconnection();
  await pass(1000);
  // One ask comes from the return itself and the other after a pause, which must therefore be
  // shorter than a second again.
  expect(at.length).toBeGreaterThanOrEqual(before + 2);
  stop();
});

test.each([
  ['the answer comes', [busy, busy], Infinity, 3, 1],
  ['the service says no', [busy, new Failure({ status: 404 })], Infinity, 2, 0],
  ['nobody wants it any more', [busy, busy], 400, 1, 0],
])('asks again until %s', async (_, failures, leavesAt, asked, taken) => {
  const ask = jest.fn().mockResolvedValue('there');
  // These rejections are used up first, in order, and then 'there' is the answer: two failures
  // make three asks and one take.
  for (const failure of failures) ask.mockRejectedValueOnce(failure);
  const take = jest.fn();
  const stop = keepAsking(ask, take);
  // The last row expects a single ask, so the first pause must outlast these 400 milliseconds.
  if (leavesAt < Infinity) setTimeout(stop, leavesAt);
  await pass(60_000);
  expect([ask.mock.calls.length, take.mock.calls.length]).toEqual([asked, taken]);
});

test('a duty is done once, however often somebody looks after it', async () => {
  let isDown = true;
  const { at, ask } = service(() => isDown);
  const duty = createDuty(() => ask().then(() => true));
  // This looks about 600 times in the minute, yet at most eight asks may result.
  const looking = setInterval(() => void duty.run(), 100);
  await pass(60_000);
  clearInterval(looking);
  expect(at.length).toBeLessThanOrEqual(8);
  isDown = false;
  await pass(60_000);
  const { length } = at;
  await pass(60_000);
  expect(at).toHaveLength(length);
});

test('what works only for a moment is no reason for short pauses', async () => {
  const tries = createTries({ steady: 30_000 });
  let count = 0;
  const connect = () => {
    count += 1;
    // Success is reported on each connection, but it lasts only 100 milliseconds of the 30 seconds
    // in `steady`. If it shortened the pauses at once, the count would soon pass eight.
    tries.succeeded();
    setTimeout(() => tries.again(connect), 100);
  };
  connect();
  await pass(60_000);
  expect(count).toBeLessThanOrEqual(8);
  tries.cancel();
});

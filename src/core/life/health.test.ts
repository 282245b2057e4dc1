/*
 * Checks when a service counts as in trouble, how waiting calls get their turn, and how often
 * screens ask again for what they lack. The tests share one health record, that of `quiz`, so each
 * must end its listeners and leave no trouble behind. Time is faked, and `pass` moves it on.
 */
import { pass } from '@/app/testing/waiting';
import { Failure } from '../values/failures';
import { healthOf } from './health';
import {
  noteReconnection,
  onReconnection,
  refreshScreens,
  type ServiceName,
} from './reconnections';
import { createTries } from './tries';

const silence = new Failure();
const page = new Failure({ status: 500, body: '<html>' });
const fault = new Failure({ status: 500, body: { message: 'No such song.' } });
const refusal = new Failure({ status: 403, type: 'UDID_MISMATCH' });

const health = healthOf('quiz');
/**
 * Takes a new number for each failure, so that calls of `fails` in a row count as separate losses.
 */
const fails = (failure: Failure) => health.failed(failure, health.leaves());
const times = <Result>(count: number, act: () => Result) => Array.from({ length: count }, act);

beforeEach(() => jest.useFakeTimers());
afterEach(() => {
  // `true` stands for a call that has waited in line. Without it, a busy service with a pause
  // under way would stay busy into the next test.
  health.answered('', true);
  jest.useRealTimers();
});

// Side by side, the tries 1 to 4 leave before any is lost. The first loss sets `sentAtLoss` to 4,
// so the other three don't count and `lost` stays at 1.
test.each<[string, () => unknown, boolean]>([
  ['four calls were lost in a row', () => times(4, () => fails(silence)), true],
  [
    'four calls were lost side by side',
    () => times(4, health.leaves).forEach((place) => health.failed(silence, place)),
    false,
  ],
  [
    'one of them was answered',
    () => (times(3, () => fails(silence)), health.answered(), fails(silence)),
    false,
  ],
  ['it is busy', () => fails(new Failure({ status: 429 })), true],
  ['its gateway says so', () => fails(page), true],
  ['one call makes it stumble', () => times(9, () => fails(fault)), false],
  ['it speaks again', () => (times(4, () => fails(silence)), fails(fault)), false],
])('whether a service is in trouble after %s', (_when, happens, isInTrouble) => {
  happens();
  expect(health.isInTrouble()).toBe(isInTrouble);
});

test('in trouble, one call after the other tries, even if the last one hangs, and a return lets all try', async () => {
  const tried: number[] = [];
  fails(page);
  for (const call of [1, 2, 3, 4]) void health.rest(createTries()).then(() => tried.push(call));
  await pass(1000);
  // Call 1 never reports a result, yet the next pause still lets call 2 try.
  expect(tried).toEqual([1]);
  await pass(2000);
  expect(tried).toEqual([1, 2]);
  noteReconnection();
  await pass(0);
  expect(tried).toEqual([1, 2, 3, 4]);
});

/** Screens that need these services, and how often they load again. */
function screensOf(...services: ServiceName[]) {
  const counts = services.map(() => 0);
  const ends = services.map((service, place) =>
    onReconnection(() => void (counts[place] += 1), service),
  );
  return { counts, close: () => ends.forEach((end) => end()) };
}

test('what a screen lacks brings no calls to other services, and is asked for ever less often', async () => {
  const { counts, close } = screensOf('quiz', 'cascade');
  // Each reload fails and reports the same lack again, which keeps the cycle going until `stop`.
  const stop = onReconnection(() => {
    fails(page);
    void health.missing('games', page);
  }, 'quiz');
  void health.missing('games', page);
  await pass(60_000);
  expect(counts[0]).toBeLessThanOrEqual(8);
  const before = counts[0];
  await pass(60_000);
  expect(counts[0] - before).toBeLessThanOrEqual(3);
  stop();
  await pass(60_000);
  expect(counts[1]).toBe(0);
  close();
});

test.each([
  ['six times, and again after a return', true, 6, 6],
  ['ever more seldom', false, 8, 13],
])('what is refused again and again is asked for %s', async (_, untilRefused, least, most) => {
  // Starts the count of refusals anew, because the rows share the record and the name `friends`.
  noteReconnection();
  const { counts, close } = screensOf('quiz');
  const ask = () => void health.missing('friends', refusal, untilRefused);
  const stop = onReconnection(ask, 'quiz');
  ask();
  await pass(30 * 60_000);
  const [before] = counts;
  expect(before).toBeGreaterThanOrEqual(least);
  expect(before).toBeLessThanOrEqual(most);
  noteReconnection();
  await pass(5 * 60_000);
  // One load comes from the return itself, and at least six from asking anew. After 6 loads, that
  // makes 13 or more.
  expect(counts[0]).toBeGreaterThanOrEqual(before + 1 + 6);
  stop();
  close();
});

test('what fails again when everything loads is still asked for', async () => {
  noteReconnection();
  await pass(0);
  const { counts, close } = screensOf('quiz');
  // The reload that `refreshScreens` starts fails too, and this new lack must lead to further
  // loads.
  const stop = onReconnection(() => void health.missing('games', page), 'quiz');
  void health.missing('games', page);
  refreshScreens();
  await pass(120_000);
  expect(counts[0]).toBeGreaterThan(2);
  stop();
  close();
});

/*
 * Runs `watchConnection` on a fake clock that starts at 0, so the times in `probes` are
 * milliseconds since the start of the test. `watch` takes the result of each probe from `answers`
 * and records each report. These arrays and the mock are renewed before each test.
 */
import { watchConnection } from './watchConnection';

let answers: boolean[];
let probes: number[];
let reports: boolean[];
const onReturn = jest.fn();

beforeEach(() => {
  jest.useFakeTimers({ now: 0 });
  [answers, probes, reports] = [[], [], []];
  onReturn.mockClear();
});
afterEach(() => jest.useRealTimers());

const watch = () =>
  watchConnection({
    probe: async () => {
      probes.push(Date.now());
      // Once the list is empty, no server answers.
      return answers.shift() ?? false;
    },
    report: (isConnected) => reports.push(isConnected),
    onReturn,
  });

test('four probes without an answer make it offline', async () => {
  watch().hear(false);
  await jest.advanceTimersByTimeAsync(20_000);
  // The first probe comes at once, then three retries 2000 ms apart. Only the fourth failure is
  // reported.
  expect([probes, reports]).toEqual([[0, 2000, 4000, 6000], [false]]);
});

test('one answer proves the phone wrong', async () => {
  answers = [false, true];
  watch().hear(false);
  await jest.advanceTimersByTimeAsync(20_000);
  expect([probes, reports]).toEqual([[0, 2000], [true]]);
});

test('a connection ends the asking', async () => {
  const { hear } = watch();
  hear(false);
  await jest.advanceTimersByTimeAsync(1000);
  hear(true);
  await jest.advanceTimersByTimeAsync(20_000);
  expect([probes, reports]).toEqual([[0], [true]]);
});

test('a new report goes on where the one before was waiting, with the same count', async () => {
  const { hear } = watch();
  hear(false);
  await jest.advanceTimersByTimeAsync(3000);
  hear(false);
  await jest.advanceTimersByTimeAsync(20_000);
  // The probes at 0 and 2000 have raised the count to 2. The report at 3000 cancels the retry due
  // at 4000 and probes at once, so the one at 5000 is the fourth and last.
  expect([probes, reports]).toEqual([[0, 2000, 3000, 5000], [false]]);
});

test('nobody hears of it after the end', async () => {
  const { hear, stop } = watch();
  hear(false);
  stop();
  await jest.advanceTimersByTimeAsync(20_000);
  // The probe at 0 was already under way. Its result is dropped, because `settle` does nothing
  // after `stop`.
  expect([probes, reports]).toEqual([[0], []]);
});

test.each([
  ['no gap', [true, true], 1000, 0],
  ['a gap too short to be reported', [false, true, true], 1000, 1],
  ['two long gaps', [false, true, false, false, true], 20_000, 2],
])('tells of the return after %s', async (_, said, pause, returns) => {
  const { hear } = watch();
  for (const isConnected of said) {
    hear(isConnected);
    await jest.advanceTimersByTimeAsync(pause);
  }
  expect(onReturn).toHaveBeenCalledTimes(returns);
});

test('a phone that is wrong again and again has no returns, until it says so itself', async () => {
  answers = [true, true, true];
  const { hear } = watch();
  for (let time = 0; time < 3; time++) {
    hear(false);
    await jest.advanceTimersByTimeAsync(1000);
  }
  expect([reports, onReturn.mock.calls]).toEqual([[true, true, true], []]);
  // The answers of the server left `isDoubted` set. Only a `true` from the phone turns that doubt
  // into a return.
  hear(true);
  expect(onReturn).toHaveBeenCalledTimes(1);
});

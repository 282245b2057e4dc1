import { createTurns, keepAsking, whileWanted } from './lateAnswers';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('an earlier answer is stored before a later one, but not after it', () => {
  const turns = createTurns();
  const [first, second, third] = [turns.draw(), turns.draw(), turns.draw()];
  expect([first, second, third].map((turn) => turn.isLatest())).toEqual([false, false, true]);
  expect([first, third, second].map((turn) => turn.claim())).toEqual([true, true, false]);
});

test('an outdated call counts for nothing, and the next one counts again', () => {
  const turns = createTurns();
  const old = turns.draw();
  turns.outdate();
  expect([old.isLatest(), old.claim(), turns.draw().claim()]).toEqual([false, false, true]);
});

test('an answer reaches only those who still want it', async () => {
  const take = jest.fn();
  whileWanted(Promise.resolve('late'), take)();
  whileWanted(Promise.resolve('in time'), take);
  await jest.runAllTimersAsync();
  expect(take.mock.calls).toEqual([['in time']]);
});

test.each([
  ['the answer comes', ['busy', 'busy'], Infinity, 3, 1],
  ['a failure is final', ['busy', 'gone'], Infinity, 2, 0],
  ['nobody wants it any more', ['busy', 'busy'], 1500, 2, 0],
])('asks again until %s', async (_, failures, leavesAt, asked, taken) => {
  const ask = jest.fn().mockResolvedValue('there');
  for (const failure of failures) ask.mockRejectedValueOnce(failure);
  const take = jest.fn();
  const stop = keepAsking(ask, take, { pause: 1000, goesOn: (failure) => failure === 'busy' });
  if (leavesAt < Infinity) setTimeout(stop, leavesAt);
  await jest.runAllTimersAsync();
  expect([ask.mock.calls.length, take.mock.calls.length]).toEqual([asked, taken]);
});

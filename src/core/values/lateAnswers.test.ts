/*
 * Tests two ways to treat answers that come late: turns, which decide whether an answer may still
 * be stored, and `whileWanted`, whose returned function calls off the delivery.
 */
import { createTurns, whileWanted } from './lateAnswers';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('an earlier answer is stored before a later one, but not after it', () => {
  const turns = createTurns();
  const [first, second, third] = [turns.draw(), turns.draw(), turns.draw()];
  expect([first, second, third].map((turn) => turn.isLatest())).toEqual([false, false, true]);
  // The claims run in the order first, third, second: once the third has claimed, the second is
  // refused.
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
  // Called at once, before the promise can deliver, so `take` never gets this value.
  whileWanted(Promise.resolve('late'), take)();
  whileWanted(Promise.resolve('in time'), take);
  await jest.runAllTimersAsync();
  expect(take.mock.calls).toEqual([['in time']]);
});

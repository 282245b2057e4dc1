/*
 * Feeds hand-made groups to the selector under a faked clock, which alone changes the result
 * between minute 10 and minute 35.
 */
import { unchecked } from '@/core/values/unchecked';
import { findCurrentWatchParties } from './findCurrentWatchParties';

const at = (minute: number) => new Date(Date.UTC(2026, 1, 7, 19, minute));
const party = (wpId: string, from: number, to: number) => ({
  wpId,
  start: at(from).toISOString(),
  end: at(to).toISOString(),
});

afterEach(() => jest.useRealTimers());

test('running parties of all groups come by their start, and follow the clock', () => {
  const groups = [
    { watchParties: [party('late', 5, 30), party('next', 10, 30), party('over', 0, 10)] },
    {},
    { watchParties: [party('long', 0, 40), party('short', 0, 20)] },
  ];
  const running = () => findCurrentWatchParties(unchecked({ group: { groups } }));
  jest.useFakeTimers({ now: at(10) });
  // Both comparisons in `isRunning` are strict, so at minute 10 neither `next`, which starts then,
  // nor `over`, which ends then, is running.
  expect(running().map(({ wpId }) => wpId)).toEqual(['short', 'long', 'late']);
  // `filter` makes a new array on each call, but `listOf` returns the earlier one while its
  // elements are the same.
  expect(running()).toBe(running());
  jest.setSystemTime(at(35));
  expect(running().map(({ wpId }) => wpId)).toEqual(['long']);
  expect(findCurrentWatchParties(unchecked({ group: { groups: null } }))).toEqual([]);
});

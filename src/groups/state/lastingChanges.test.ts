/*
 * Checks with fake timers that `underLoader` resolves with `false` and hides the loader when a
 * change never settles.
 */
import { underLoader } from '@/core/life/underLoader';
import { unchecked } from '@/core/values/unchecked';

afterEach(() => jest.useRealTimers());

test('a change without any answer is given up after 30 seconds, and the loader goes', async () => {
  jest.useFakeTimers();
  const sent: string[] = [];
  const dispatch = (action: { type: string } | (() => unknown)) =>
    typeof action === 'function' ? action() : sent.push(action.type);
  const outcome = underLoader(() => new Promise(() => {}))(unchecked(dispatch), jest.fn());
  // One millisecond before the limit, the loader must still be there, so giving up too early fails
  // too.
  await jest.advanceTimersByTimeAsync(29_999);
  expect(sent).toEqual(['showLoader']);
  await jest.advanceTimersByTimeAsync(1);
  expect([await outcome, sent]).toEqual([false, ['showLoader', 'hideLoader']]);
});

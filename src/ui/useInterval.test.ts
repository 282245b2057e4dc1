/*
 * Follows one interval through a new callback, a new delay and a pause.
 */
import { renderHook } from '@testing-library/react-native';

import { useInterval } from './useInterval';

test('one timer calls the newest callback, after a full period, until it is paused', () => {
  jest.useFakeTimers();
  const calls: string[] = [];
  const { rerender } = renderHook(
    ({ name, delay }: { name: string; delay: number | null }) =>
      useInterval(() => calls.push(name), delay),
    { initialProps: { name: 'old', delay: 1000 as number | null } },
  );
  // The redraw at 900 ms keeps the timer, because the delay is the same. It fires at 1000 and 2000
  // ms, both times with the new callback.
  jest.advanceTimersByTime(900);
  rerender({ name: 'new', delay: 1000 });
  expect(calls).toEqual([]);
  jest.advanceTimersByTime(1100);
  expect(calls).toEqual(['new', 'new']);

  // A changed delay starts a new period, so nothing happens until 300 ms later.
  rerender({ name: 'fast', delay: 300 });
  jest.advanceTimersByTime(299);
  expect(calls).toHaveLength(2);
  jest.advanceTimersByTime(1);
  rerender({ name: 'paused', delay: null });
  jest.advanceTimersByTime(5000);
  expect(calls).toEqual(['new', 'new', 'fast']);
});

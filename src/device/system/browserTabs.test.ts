/*
 * Plays a browser whose lock stays taken until `isFree` is set, and counts how often `alone` runs
 * its work.
 */
import { browserTabs } from './browserTabs.web';

test('a tab that sleeps in its turn holds up nobody for ever', async () => {
  jest.useFakeTimers();
  let isFree = false;
  const locks = {
    request: (_name: string, { signal }: LockOptions, work: () => Promise<unknown>) =>
      isFree
        ? work()
        : new Promise((_, reject) =>
            signal?.addEventListener('abort', () => reject(signal.reason)),
          ),
  };
  Object.assign(globalThis, { navigator: { locks } });
  const work = jest.fn(async () => 'done');
  const slow = browserTabs.alone('renewal', work);
  // The longest wait is 100 s: at 90 s the work must still wait, at 110 s it has run.
  await jest.advanceTimersByTimeAsync(90_000);
  expect(work).not.toHaveBeenCalled();
  await jest.advanceTimersByTimeAsync(20_000);
  expect(await slow).toBe('done');

  isFree = true;
  expect(await browserTabs.alone('renewal', work)).toBe('done');
  await expect(browserTabs.alone('renewal', () => Promise.reject(new Error('no')))).rejects.toThrow(
    'no',
  );
  // A timer left over from a granted lock would run `work` a third time here.
  await jest.advanceTimersByTimeAsync(200_000);
  expect(work).toHaveBeenCalledTimes(2);
  jest.useRealTimers();
});

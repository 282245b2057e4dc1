import { createListeners } from '../createListeners';
import type { BrowserTabs } from './browserTabs.types';

const listeners = createListeners<unknown>();
const channel = 'BroadcastChannel' in window ? new BroadcastChannel('kvintora') : undefined;
if (channel) channel.onmessage = ({ data }) => listeners.tell(data);

/**
 * How long a tab waits for another one's work. If that takes longer, the phone must have put the
 * other tab to sleep.
 */
const LONGEST_TURN = 100_000;

function alone<Result>(name: string, work: () => Promise<Result>): Promise<Result> {
  // Browsers have locks only on secure pages.
  if (!navigator.locks) return work();
  return new Promise((resolve) => {
    const waiting = new AbortController();
    const timer = setTimeout(() => {
      waiting.abort();
      resolve(work());
    }, LONGEST_TURN);
    const begin = () => {
      clearTimeout(timer);
      const result = work();
      resolve(result);
      return result;
    };
    // Ignore it when the lock's own promise rejects: either the wait was aborted, or the work has
    // failed. The caller hears of failed work from the promise of `work()`.
    navigator.locks.request(name, { signal: waiting.signal }, begin).catch(() => {});
  });
}

export const browserTabs: BrowserTabs = {
  alone,
  tell: (report) => channel?.postMessage(report),
  subscribe: listeners.add,
};

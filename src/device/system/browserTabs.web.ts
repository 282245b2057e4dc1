import { createListeners } from '../createListeners';
import type { BrowserTabs } from './browserTabs.types';

const listeners = createListeners<unknown>();
const channel = 'BroadcastChannel' in window ? new BroadcastChannel('kvintora') : undefined;
if (channel) channel.onmessage = ({ data }) => listeners.tell(data);

/**
 * No work takes longer than this. If another tab still has its turn then, the phone has put that
 * tab to sleep, so don't wait for it any more.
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
    // The caller hears of a failure through `resolve`.
    navigator.locks.request(name, { signal: waiting.signal }, begin).catch(() => {});
  });
}

export const browserTabs: BrowserTabs = {
  alone,
  tell: (report) => channel?.postMessage(report),
  subscribe: listeners.add,
};

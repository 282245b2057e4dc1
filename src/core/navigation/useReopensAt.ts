import { historyEntry } from './globalHistory';
import { useKeptHere } from './useKept';

/**
 * The app sometimes restarts by itself, and opens the same page again (`app/start/samePage`). Call
 * this where the page's own path would show something else then, or begin something anew.
 */
export const useReopensAt = (path: string): void => useKeptHere('reopensAt', path);

/** Where a restart leads the viewer back to. */
export function reopeningPath(): string | undefined {
  const entry = historyEntry();
  return entry?.state?.reopensAt ?? entry?.pathname;
}

import { historyEntry } from './globalHistory';
import { useKeptHere } from './useKept';

/**
 * The app sometimes restarts by itself, and then opens the same page again (`app/start/samePage`).
 * This makes it open `path` instead. Use it on a page that would show something else after the
 * restart, or begin something anew.
 */
export const useReopensAt = (path: string): void => useKeptHere('reopensAt', path);

/** The path that the app opens after a restart. */
export function reopeningPath(): string | undefined {
  const entry = historyEntry();
  return entry?.state?.reopensAt ?? entry?.pathname;
}

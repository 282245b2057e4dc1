import { historyEntry } from './globalHistory';
import { useKeptHere } from './useKept';

/**
 * The app sometimes restarts by itself, and opens the same page again (`app/start/samePage`). If
 * that page would then show something else, or begin something anew, name the path to open instead.
 */
export const useReopensAt = (path: string): void => useKeptHere('reopensAt', path);

/** The path that the app opens after a restart. */
export function reopeningPath(): string | undefined {
  const entry = historyEntry();
  return entry?.state?.reopensAt ?? entry?.pathname;
}

import { useEffect } from 'react';
import { useLocation } from 'react-router';

import { historyEntry } from './globalHistory';

/**
 * The app sometimes restarts by itself, and opens the same page again (`app/start/samePage`). Call
 * this where the page's own path would show something else then, or begin something anew.
 */
export function useReopensAt(path: string): void {
  const { key } = useLocation();
  useEffect(() => {
    const entry = historyEntry();
    if (entry) entry.state = { ...entry.state, reopensAt: path };
  }, [key, path]);
}

/** Where a restart leads the viewer back to. */
export function reopeningPath(): string | undefined {
  const entry = historyEntry();
  return entry?.state?.reopensAt ?? entry?.pathname;
}

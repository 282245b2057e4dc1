import { useEffect } from 'react';
import { useLocation } from 'react-router';

import { historyEntry } from './globalHistory';

/**
 * Keeps something that belongs to this visit. Whoever comes back to the page finds it in the state of
 * `useLocation`, by its name.
 */
export function useKeptHere(name: string, value: unknown): void {
  const { key } = useLocation();
  useEffect(() => {
    const entry = historyEntry();
    if (entry) entry.state = { ...entry.state, [name]: value };
  }, [key, name, value]);
}

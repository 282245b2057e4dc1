import { useState } from 'react';
import { useLocation } from 'react-router';

import { getHistory } from './globalHistory';

/**
 * For what should be as it was left when the viewer goes back to the page. Returns the value to begin
 * with, which is `first` at a new visit, and a function that keeps another one. It redraws nothing.
 */
export function useKept<Value>(name: string, first: Value) {
  const { key } = useLocation();
  // While the page is drawn for the first time, the history's place is still the one before it.
  const ownEntry = () => getHistory().entries?.find((entry) => entry.key === key);
  const [start] = useState<Value>(() => ownEntry()?.state?.[name] ?? first);
  const keep = (value: Value) => {
    const entry = ownEntry();
    if (entry) entry.state = { ...entry.state, [name]: value };
  };
  return [start, keep] as const;
}

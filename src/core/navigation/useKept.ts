import { useEffect, useState } from 'react';
import { useLocation } from 'react-router';

import { getHistory } from './globalHistory';

/**
 * The history's entry for a location. While a page is drawn for the first time, the viewer's place is
 * still the one before it. A location's own state is as old as the visit.
 */
const entryOf = (key: string) => getHistory().entries?.find((entry) => entry.key === key);

/** What was kept of the visit with this location's key, by name. */
export const keptAt = (key: string) => entryOf(key)?.state;

function keep(key: string, name: string, value: unknown): void {
  const entry = entryOf(key);
  if (entry) entry.state = { ...entry.state, [name]: value };
}

/**
 * For what should be as it was left when the viewer goes back to the page. Returns the value to begin
 * with, which is `first` at a new visit, and a function that keeps another one. It redraws nothing.
 * Once another page is open, it keeps nothing: a browser reports the end of a scroll late, and as 0 if
 * the page has gone.
 */
export function useKept<Value>(name: string, first: Value) {
  const { key } = useLocation();
  const [start] = useState<Value>(() => keptAt(key)?.[name] ?? first);
  const keepHere = (value: Value) => {
    if (getHistory().location?.key === key) keep(key, name, value);
  };
  return [start, keepHere] as const;
}

/** Keeps what follows from other values, whenever it changes. `keptAt` finds it. */
export function useKeptHere(name: string, value: unknown): void {
  const { key } = useLocation();
  useEffect(() => keep(key, name, value), [key, name, value]);
}

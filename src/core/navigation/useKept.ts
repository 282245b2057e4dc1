import { useEffect, useState } from 'react';
import { useLocation } from 'react-router';

import { getHistory } from './globalHistory';

/**
 * Finds the history's entry by its key. At a page's first drawing, `getHistory().location` is still
 * the page before, and `useLocation().state` lacks what was kept since the visit began.
 */
const entryOf = (key: string) => getHistory().entries?.find((entry) => entry.key === key);

/** What `useKept` and `useKeptHere` have kept for the visit with this key, by name. */
export const keptAt = (key: string) => entryOf(key)?.state;

function keep(key: string, name: string, value: unknown): void {
  const entry = entryOf(key);
  if (entry) entry.state = { ...entry.state, [name]: value };
}

/**
 * For something that should be as the viewer has left it when they go back to the page. Returns the
 * value to begin with, which is `first` at a new visit, and a function that keeps another value and
 * redraws nothing. Once another page is open, this function does nothing: a browser reports the end
 * of a scroll late, and as 0 if the page has gone.
 */
export function useKept<Value>(name: string, first: Value) {
  const { key } = useLocation();
  const [start] = useState<Value>(() => keptAt(key)?.[name] ?? first);
  const keepHere = (value: Value) => {
    if (getHistory().location?.key === key) keep(key, name, value);
  };
  return [start, keepHere] as const;
}

/** Keeps this value for the visit, and again whenever it changes. `keptAt` reads it. */
export function useKeptHere(name: string, value: unknown): void {
  const { key } = useLocation();
  useEffect(() => keep(key, name, value), [key, name, value]);
}

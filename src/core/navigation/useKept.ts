import { useEffect, useState } from 'react';
import { useLocation } from 'react-router';

import { getHistory } from './globalHistory';

/**
 * Finds a visit to a page in the history. Two shorter ways don't work. While a page is drawn for
 * the first time, `getHistory().location` is still the previous page. And `useLocation().state`
 * lacks what was kept since the visit began.
 */
const entryOf = (key: string) => getHistory().entries?.find((entry) => entry.key === key);

/** What `useKept` and `useKeptHere` have kept for the visit with this key, by name. */
export const keptAt = (key: string) => entryOf(key)?.state;

export function keep(key: string, name: string, value: unknown): void {
  const entry = entryOf(key);
  if (entry) entry.state = { ...entry.state, [name]: value };
}

/**
 * Keeps a value of a page, such as how far it is scrolled, for when the viewer goes back to the
 * page. Returns the kept value, or `first` at a new visit. Also returns a function that keeps
 * another value without a redraw. It does nothing while another page is open: a browser reports the
 * end of a scroll late, and as 0 if the page has gone.
 */
export function useKept<Value>(name: string, first: Value) {
  const { key } = useLocation();
  const [start] = useState<Value>(() => keptAt(key)?.[name] ?? first);
  const keepHere = (value: Value) => {
    if (getHistory().location?.key === key) keep(key, name, value);
  };
  return [start, keepHere] as const;
}

/**
 * Keeps the latest `value` for this visit to the page. When the viewer goes back, `keptAt` still
 * has it.
 */
export function useKeptHere(name: string, value: unknown): void {
  const { key } = useLocation();
  useEffect(() => keep(key, name, value), [key, name, value]);
}

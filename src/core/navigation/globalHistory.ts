import type { Location, NavigateFunction } from 'react-router';

import { createListeners } from '@/device/createListeners';

export interface GlobalHistory {
  navigate: NavigateFunction;
  location: Location;
  /** Oldest first. */
  entries: readonly Location[];
  /** Leads to the start page, and leaves no way back. */
  startAnew: () => void;
}

let handle: Partial<GlobalHistory> = {};
let openedAt = -Infinity;

/** The router, for code outside the screens. Empty until the router has been drawn. */
export const getHistory = (): Partial<GlobalHistory> => handle;

export const pageOpened = createListeners<void>();

export function setHistory(history: GlobalHistory): void {
  if (history.location?.key !== handle.location?.key) openedAt = Date.now();
  handle = history;
  pageOpened.tell();
}

/** How many milliseconds ago the open page was opened. */
export const timeHere = (): number => Date.now() - openedAt;

/**
 * The history's entry for the open page, or for the one `back` steps before it. You may change its
 * state: that redraws nothing, and the state is still there when the viewer goes back.
 */
export function historyEntry(back = 0): Location | undefined {
  const { entries = [], location } = handle;
  return entries[entries.findIndex(({ key }) => key === location?.key) - back];
}

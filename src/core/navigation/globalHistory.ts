import type { Location, NavigateFunction } from 'react-router';

export interface GlobalHistory {
  navigate: NavigateFunction;
  location: Location;
  /** Oldest first. */
  entries: readonly Location[];
}

let handle: Partial<GlobalHistory> = {};

/** The router, for code outside the screens; an empty record until it has been drawn. */
export const getHistory = (): Partial<GlobalHistory> => handle;

export function setHistory(history: GlobalHistory): void {
  handle = history;
}

/**
 * The place where the viewer is, or one that lies `back` steps behind. What is changed in it counts
 * when the viewer comes back there; nobody is told, since nobody has moved.
 */
export function historyEntry(back = 0): Location | undefined {
  const { entries = [], location } = handle;
  return entries[entries.findIndex(({ key }) => key === location?.key) - back];
}

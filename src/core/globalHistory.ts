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

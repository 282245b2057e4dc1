import { createSelector, lruMemoize } from 'reselect';

import type { RootState } from '@/core/store/RootState';
import { byTime, type WatchPartyEntry } from '../membership';

const allParties = createSelector([({ group }: RootState) => group.groups], (groups) =>
  (groups ?? []).flatMap(({ watchParties }) => watchParties ?? []).sort(byTime),
);

export const isRunning = ({ start, end }: WatchPartyEntry) =>
  Date.parse(start) < Date.now() && Date.now() < Date.parse(end);

const listOf = lruMemoize((...parties: WatchPartyEntry[]) => parties);

/**
 * The current parties of the viewer's groups, by the device's clock. Returns the same list until
 * they change.
 */
export const findCurrentWatchParties = (state: RootState): WatchPartyEntry[] =>
  listOf(...allParties(state).filter(isRunning));

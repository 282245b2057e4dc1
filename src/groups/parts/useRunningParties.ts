import { useStore } from 'react-redux';

import type { RootState } from '@/core/store/RootState';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useClockReading } from '@/ui/useClockReading';
import { findCurrentWatchParties } from '../state/parties/findCurrentWatchParties';

/**
 * A party begins and ends without a change in the store, so this looks again every five seconds.
 */
export function useRunningParties() {
  const store = useStore<RootState>();
  useAppSelector(findCurrentWatchParties);
  return useClockReading(() => findCurrentWatchParties(store.getState()), 5000);
}

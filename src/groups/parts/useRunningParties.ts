import { useStore } from 'react-redux';

import type { RootState } from '@/core/store/RootState';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useClockReading } from '@/ui/useClockReading';
import { findCurrentWatchParties } from '../state/parties/findCurrentWatchParties';

/** Of all the viewer's groups. A party also begins and ends while nothing in the store changes. */
export function useRunningParties() {
  const store = useStore<RootState>();
  useAppSelector(findCurrentWatchParties);
  return useClockReading(() => findCurrentWatchParties(store.getState()), 5000);
}

import type { ContestState } from '@/core/contest/contestState';
import { closeDialogs } from '@/core/navigation/followLink';
import { getHistory } from '@/core/navigation/globalHistory';
import type { RootState } from '@/core/store/RootState';

const PATH = '/seasonschange';

/**
 * Opens a screen that starts everything again, when a new season begins while the app runs. A dialog
 * that is open may still offer the songs of the last one.
 */
export function leadToNewSeason({ season }: RootState, { seasonId = -1 }: ContestState): void {
  if ([seasonId, season.id].includes(-1) || seasonId === season.id) return;
  const { location, navigate } = getHistory();
  if (location?.pathname === PATH) return;
  closeDialogs();
  navigate?.(PATH);
}

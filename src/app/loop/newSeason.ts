import type { ContestState } from '@/core/contest/contestState';
import { getHistory } from '@/core/navigation/globalHistory';
import type { RootState } from '@/core/store/RootState';

const PATH = '/seasonschange';

/** Opens a screen that starts everything again, when a new season begins while the app runs. */
export function leadToNewSeason({ season }: RootState, { seasonId = -1 }: ContestState): void {
  if ([seasonId, season.id].includes(-1) || seasonId === season.id) return;
  const { location, navigate } = getHistory();
  if (location?.pathname !== PATH) navigate?.(PATH);
}

import type { ContestState } from '@/core/contest/contestState';
import { getHistory } from '@/core/navigation/globalHistory';

const PATH = '/seasonschange';

/** Opens a screen that starts everything again, when a new season begins while the app runs. */
export function leadToNewSeason(before: ContestState, now: ContestState): void {
  const { seasonId } = now;
  if (seasonId === undefined || seasonId === -1 || seasonId === before.seasonId) return;
  if (before.seasonId === undefined || before.seasonId === -1) return;
  const { location, navigate } = getHistory();
  if (location?.pathname !== PATH) navigate?.(PATH);
}

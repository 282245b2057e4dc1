import { createSelector } from 'reselect';

import { roughTime } from '@/core/calendar';
import type { RootState } from '@/core/store/RootState';

/**
 * A season begins half a year before its first competition, because people predict months ahead. By
 * then, the previous season is over.
 */
const HALF_A_YEAR = 182 * 24 * 60 * 60_000;

const seasonStart = createSelector([({ lineup }: RootState) => lineup.competitions], (all) => {
  const times = all.map(({ start_time }) => roughTime(start_time)).filter((time) => time > 0);
  return times.length ? Math.min(...times) - HALF_A_YEAR : 0;
});

/**
 * Whether something that was written at this time is about this season's songs and competitions.
 * Those of another season may have the same ids.
 */
export const isFromSeason = (state: RootState, time: number | string): boolean =>
  roughTime(time) >= seasonStart(state);

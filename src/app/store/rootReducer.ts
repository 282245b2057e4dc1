import { combineReducers } from 'redux';

import { KEPT_ASIDE, seasonChanged } from '@/core/contest/seasonSlice';
import type { Reducer } from '@/core/store/reducerOf';
import type { RootState } from '@/core/store/RootState';
import { readSlice } from './readSlice';
import { slices } from './slices';

const reduceSlices = combineReducers(slices);

/**
 * The state file may name the next season by mistake. If the contest comes back to the old season
 * within this time, viewers get back their hearts and predictions of that season.
 *
 * Why there is a limit: a login during the mistake may bring hearts of the old season. When the
 * contest comes back, `inSeason` puts them aside as hearts of the next season. Without a limit,
 * viewers would get them back when the next season really begins.
 */
const LONGEST_MISTAKE = 24 * 60 * 60_000;

/**
 * Switches the store to season `id`. Songs of two seasons may have the same ids, so the hearts and
 * predictions of the old season move to `season.before`. After a mistake (`LONGEST_MISTAKE`),
 * `season.before` still has those of season `id`, and they come back.
 */
function inSeason(state: RootState, id: number): RootState {
  const { season, votes, predictions } = state;
  const { before } = season;
  const isMistake = before?.id === id && Date.now() - before.at < LONGEST_MISTAKE;
  const back = isMistake ? before : undefined;
  const known = KEPT_ASIDE.map((slice) => [slice, readSlice(slice, back?.[slice])]);
  const moved = {
    ...state,
    ...Object.fromEntries(known),
    season: { id, before: { id: season.id, at: Date.now(), votes, predictions } },
  };
  return reduceSlices(moved, seasonChanged());
}

/** After each action, the store belongs to the season that the contest's state names. */
export const rootReducer: Reducer<RootState> = (state, action) => {
  const next = reduceSlices(state, action);
  const { seasonId = -1 } = next.app.state.current;
  if (seasonId === -1 || seasonId === next.season.id) return next;
  if (next.season.id !== -1) return inSeason(next, seasonId);
  return { ...next, season: { ...next.season, id: seasonId } };
};

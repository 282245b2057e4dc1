import { combineReducers } from 'redux';

import { KEPT_ASIDE, seasonChanged } from '@/core/contest/seasonSlice';
import type { Reducer } from '@/core/store/reducerOf';
import type { RootState } from '@/core/store/RootState';
import { readSlice } from './readSlice';
import { slices } from './slices';

const reduceSlices = combineReducers(slices);

/**
 * Within this time, the contest goes back because of a mistake. Later, the season that was named too early
 * really begins. What is left of it then is what a login has told meanwhile, about the season before.
 */
const LONGEST_MISTAKE = 24 * 60 * 60_000;

/**
 * Songs of another season may have the same ids, so nothing of the season before may stay. The state
 * file can name a wrong season by mistake, and no service would bring back the hearts that wait.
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

/** Whatever changes the contest's state, the store is in its season at once. */
export const rootReducer: Reducer<RootState> = (state, action) => {
  const next = reduceSlices(state, action);
  const { seasonId = -1 } = next.app.state.current;
  if (seasonId === -1 || seasonId === next.season.id) return next;
  if (next.season.id !== -1) return inSeason(next, seasonId);
  return { ...next, season: { ...next.season, id: seasonId } };
};

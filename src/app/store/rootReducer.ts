import { combineReducers } from 'redux';

import { KEPT_ASIDE, seasonChanged } from '@/core/contest/seasonSlice';
import type { Reducer } from '@/core/store/reducerOf';
import type { RootState } from '@/core/store/RootState';
import { readSlice } from './readSlice';
import { slices } from './slices';

const reduceSlices = combineReducers(slices);

/**
 * If the contest goes back to a season within this time, it had left it by mistake, and that
 * season's hearts and predictions come back. Later they don't: if a season was once named too
 * early, a login may have stored the hearts of the season before in its name.
 */
const LONGEST_MISTAKE = 24 * 60 * 60_000;

/**
 * Songs of two seasons may have the same ids, so hearts and predictions leave the store.
 * `season.before` keeps them, because the state file can name a wrong season by mistake, and no
 * service could bring back the hearts that still wait.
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

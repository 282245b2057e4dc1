import * as v from '../shapes';
import { action } from '../store/actions';
import { reducerOf } from '../store/reducerOf';
import type { RootState } from '../store/RootState';

/**
 * The store keeps these slices of the previous season, because the state file may name a new season
 * by mistake. When it names the previous one again, the viewer's hearts and predictions come back.
 */
export const KEPT_ASIDE = ['votes', 'predictions'] as const;
type SetAside = { id: number; at: number } & Pick<RootState, (typeof KEPT_ASIDE)[number]>;

export interface SeasonState {
  /** The season to which the songs, hearts and predictions in the store belong; -1 for none yet. */
  id: number;
  before: SetAside | null;
}

const initial: SeasonState = { id: -1, before: null };

/** Sent to every slice when the contest has gone on to another season. */
export const seasonChanged = action('seasonChanged');

export const seasonReducer = reducerOf(initial, v.object({ id: v.number() }));

declare module '@/core/store/RootState' {
  interface RootState {
    season: SeasonState;
  }
}

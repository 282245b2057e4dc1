import { reducerOf } from '@/core/store/reducerOf';
import type { ProfileTheme } from '@/ui/user/profileTheme';

/** Ranks and profile themes, as their files give them. */
export interface PulseState {
  ranks: { version: number; rewards?: { r: number; trophy?: number | string }[] };
  themes: { version: number; bundle?: { zip: string }; themes?: ProfileTheme[] };
  juryThemes: ProfileTheme[];
}

const initial: PulseState = { ranks: { version: -1 }, themes: { version: -1 }, juryThemes: [] };

export const GET_RANKDATA_SUCCESS = 'getRankDataSuccess';
export const GET_THEMES_SUCCESS = 'getThemesSuccess';

export const pulseReducer = reducerOf(initial, {
  [GET_RANKDATA_SUCCESS]: (state, ranks: PulseState['ranks']) => ({ ...state, ranks }),
  [GET_THEMES_SUCCESS]: (state, themes: PulseState['themes']) => ({ ...state, themes }),
});

import { action } from '@/core/store/actions';
import { reducerOf } from '@/core/store/reducerOf';
import type { ProfileTheme } from '@/ui/user/profileTheme';

/** Ranks and profile themes, as their files give them. */
export interface PulseState {
  ranks: { version: number; rewards?: { r: number; trophy?: number | string }[] };
  themes: { version: number; bundle?: { zip: string }; themes?: ProfileTheme[] };
  juryThemes: ProfileTheme[];
}

const initial: PulseState = { ranks: { version: -1 }, themes: { version: -1 }, juryThemes: [] };

export const getRankDataSuccess = action<PulseState['ranks']>('getRankDataSuccess');
export const getThemesSuccess = action<PulseState['themes']>('getThemesSuccess');

export const pulseReducer = reducerOf(initial)
  .on(getRankDataSuccess, (state, ranks) => ({ ...state, ranks }))
  .on(getThemesSuccess, (state, themes) => ({ ...state, themes }));

declare module '@/core/store/RootState' {
  interface RootState {
    pulse: PulseState;
  }
}

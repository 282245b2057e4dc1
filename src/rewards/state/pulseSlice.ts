import * as v from '@/core/shapes';
import { action } from '@/core/store/actions';
import { reducerOf } from '@/core/store/reducerOf';
import type { ProfileTheme, ThemePicture } from '@/ui/user/profileTheme';

/**
 * Something that a rank unlocks. `t` is its kind, such as "theme" or "avatar". `id` says which
 * theme, or which item for the avatar.
 */
export interface Reward {
  t: string;
  id?: number | string;
}

export interface RankReward {
  r: number;
  trophy?: number | string;
  rewards?: Reward[];
}

export interface RankTable {
  version?: number | string;
  /** The first and the last score of each rank. */
  ranks?: Record<number, number[] | null | undefined>;
  rewards?: RankReward[];
}

export interface ThemesFile {
  /**
   * The published file must have a version. Once the app has stored a file without one, it never
   * asks for a newer file.
   */
  version?: number;
  bundle?: { zip?: string };
  themes?: ProfileTheme[];
}

/**
 * Ranks and profile themes, as in their files. Themes also have the paths of their pictures on the
 * device (`local`).
 */
export interface PulseState {
  ranks: RankTable;
  themes: ThemesFile;
  /** The default theme of each viewer group. */
  juryThemes: ProfileTheme[];
}

/** The path of a theme's picture on the device. Without `path`, the picture is no longer there. */
interface LocalPicture {
  theme: string;
  key: ThemePicture;
  path?: string;
}

const initial: PulseState = { ranks: { version: -1 }, themes: { version: -1 }, juryThemes: [] };

export const getRankDataSuccess = action<RankTable>('getRankDataSuccess');
export const getThemesSuccess = action<ThemesFile>('getThemesSuccess');
export const addJuryTheme = action<ProfileTheme>('addJuryTheme');
export const setThemePicturePath = action<LocalPicture>('setLocal');
export const setJuryThemePicturePath = action<LocalPicture & Pick<ProfileTheme, 'id'>>(
  'setLocalJury',
);

const withLocal = (theme: ProfileTheme, { key, path }: LocalPicture): ProfileTheme => ({
  ...theme,
  local: { ...theme.local, [key]: path },
});

export const pulseReducer = reducerOf(initial, v.object({ juryThemes: v.array(v.object({})) }))
  .on(getRankDataSuccess, (state, ranks) => ({ ...state, ranks }))
  .on(getThemesSuccess, (state, themes) => ({ ...state, themes }))
  .on(addJuryTheme, (state, theme) =>
    state.juryThemes.some(({ id }) => id === theme.id)
      ? state
      : { ...state, juryThemes: [...state.juryThemes, theme] },
  )
  .on(setThemePicturePath, (state, picture) => ({
    ...state,
    themes: {
      ...state.themes,
      themes: state.themes.themes?.map((one) =>
        one.theme === picture.theme ? withLocal(one, picture) : one,
      ),
    },
  }))
  .on(setJuryThemePicturePath, (state, picture) => ({
    ...state,
    juryThemes: state.juryThemes.map((one) =>
      one.id === picture.id ? withLocal(one, picture) : one,
    ),
  }));

declare module '@/core/store/RootState' {
  interface RootState {
    pulse: PulseState;
  }
}

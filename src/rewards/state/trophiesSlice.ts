import { action } from '@/core/store/actions';
import { reducerOf } from '@/core/store/reducerOf';

export interface QrUnlock {
  code: string;
  trophy: number | string;
  /** 1: shown only once unlocked. */
  secret?: 0 | 1;
}

/** The trophy rules last downloaded. */
export interface TrophyRules {
  v: number | string;
  sticky?: Record<string, unknown>;
  /** By season, then by rule. */
  seasonal?: Record<string, Record<string, unknown>>;
  qr_unlocks?: QrUnlock[];
}

/** The rules as their file writes them. */
export interface TrophyRulesFile {
  v?: number | string;
  sticky_trophies?: { sticky?: TrophyRules['sticky'] };
  seasonal_trophies?: TrophyRules['seasonal'];
  qr_unlocks?: QrUnlock[];
}

export interface TrophyInfo {
  code: number;
  /** Address of a picture. */
  image_unlocked?: string;
  description_unlocked?: string;
}

export interface TrophyCategory {
  trophies?: TrophyInfo[];
}

export interface TrophiesState {
  /** Every trophy that there is. */
  achievements: TrophyCategory[];
  users: Record<string, unknown>;
  external: TrophyRules;
}

const initial: TrophiesState = { achievements: [], users: {}, external: { v: -1 } };

const achievementsListed = action<TrophyCategory[]>('getAchievementsList');
export const addExternal = action<TrophyRulesFile>('addExternal');

function takeRules(rules: TrophyRules, file: TrophyRulesFile): TrophyRules {
  const taken = { ...rules, v: file.v || rules.v };
  if (file.sticky_trophies?.sticky) taken.sticky = file.sticky_trophies.sticky;
  if (file.seasonal_trophies) taken.seasonal = file.seasonal_trophies;
  if (file.qr_unlocks) taken.qr_unlocks = file.qr_unlocks;
  return taken;
}

export const trophiesReducer = reducerOf(initial)
  .on(achievementsListed, (state, achievements) => ({
    ...state,
    achievements: [...achievements],
  }))
  .on(addExternal, (state, file) => ({
    ...state,
    external: takeRules(state.external, file),
  }));

declare module '@/core/store/RootState' {
  interface RootState {
    trophies: TrophiesState;
  }
}

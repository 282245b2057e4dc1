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

export const ADD_EXTERNAL = 'addExternal';
export const addExternal = (data: TrophyRulesFile) => ({ type: ADD_EXTERNAL, data });

function takeRules(rules: TrophyRules, file: TrophyRulesFile): TrophyRules {
  const taken = { ...rules, v: file.v || rules.v };
  if (file.sticky_trophies?.sticky) taken.sticky = file.sticky_trophies.sticky;
  if (file.seasonal_trophies) taken.seasonal = file.seasonal_trophies;
  if (file.qr_unlocks) taken.qr_unlocks = file.qr_unlocks;
  return taken;
}

export const trophiesReducer = reducerOf(initial, {
  getAchievementsList: (state, achievements: TrophyCategory[]) => ({
    ...state,
    achievements: [...achievements],
  }),
  [ADD_EXTERNAL]: (state, file: TrophyRulesFile) => ({
    ...state,
    external: takeRules(state.external, file),
  }),
});

import * as v from '@/core/shapes';
import { action, afterRestore } from '@/core/store/actions';
import { reducerOf } from '@/core/store/reducerOf';
import { withUnlocked, type TrophyCategory } from './trophyTree';

export interface QrUnlock {
  code: string;
  trophy: number | string;
  /**
   * Who sees the trophy: everybody (0), only those who have won it (1), or nobody (any other value,
   * or none).
   */
  secret?: number | string;
}

/** The trophy rules from the last download. */
export interface TrophyRules {
  v: number | string;
  sticky?: Record<string, unknown>;
  /**
   * By season, then by rule. The value is a trophy's code or, for a rule such as `1_QR`, the code
   * with which viewers check in at an arena.
   */
  seasonal?: Record<string, Record<string, unknown>>;
  qr_unlocks?: QrUnlock[];
}

interface TrophyRulesFile {
  v?: number | string;
  sticky_trophies?: { sticky?: TrophyRules['sticky'] };
  seasonal_trophies?: TrophyRules['seasonal'];
  qr_unlocks?: QrUnlock[];
}

interface Collection {
  achievements: TrophyCategory[];
}

export interface TrophiesState {
  /** All trophies. */
  achievements: TrophyCategory[];
  /**
   * The trophies of the viewer, and of everybody whose trophies they have opened in this run, by
   * user id.
   */
  users: Record<string, Collection | undefined>;
  external: TrophyRules;
}

const initial: TrophiesState = { achievements: [], users: {}, external: { v: -1 } };

type Owner = { userId: string };

export const getAchievementsListSuccess = action<TrophyCategory[]>('getAchievementsList');
export const getUserAchievementsSuccess = action(
  'getUserAchievements',
  ({ userId }: Owner, { achievements }: Collection) => ({ userId, achievements }),
);
export const updateUserAchievements = action(
  'updateUserAchievements',
  ({ userId }: Owner, { code }: { code: number }) => ({ userId, code }),
);
export const addExternal = action<TrophyRulesFile>('addExternal');

function takeRules(rules: TrophyRules, file: TrophyRulesFile): TrophyRules {
  const taken = { ...rules, v: file.v || rules.v };
  if (file.sticky_trophies?.sticky) taken.sticky = file.sticky_trophies.sticky;
  if (file.seasonal_trophies) taken.seasonal = file.seasonal_trophies;
  if (file.qr_unlocks) taken.qr_unlocks = file.qr_unlocks;
  return taken;
}

const withCollection = (state: TrophiesState, userId: string, achievements: TrophyCategory[]) => ({
  ...state,
  users: { ...state.users, [userId]: { achievements } },
});

const categories = v.array(v.object({ trophies: v.array(v.object({})) }));
const stored = v.object({ users: v.record(v.string(), v.object({ achievements: categories })) });

export const trophiesReducer = reducerOf(initial, stored)
  // The app's start forgets the trophies of other people. A login doesn't, because they may be on
  // the screen.
  .on(afterRestore, (state, viewerId) => ({
    ...state,
    users: Object.fromEntries(Object.entries(state.users).filter(([id]) => id === viewerId)),
  }))
  .on(getAchievementsListSuccess, (state, achievements) => ({
    ...state,
    achievements: [...achievements],
  }))
  .on(getUserAchievementsSuccess, (state, { userId, achievements }) =>
    withCollection(state, userId, achievements),
  )
  .on(updateUserAchievements, (state, { userId, code }) => {
    const known = state.users[userId]?.achievements;
    return known ? withCollection(state, userId, withUnlocked(known, [code])) : state;
  })
  .on(addExternal, (state, file) => ({
    ...state,
    external: takeRules(state.external, file),
  }));

declare module '@/core/store/RootState' {
  interface RootState {
    trophies: TrophiesState;
  }
}

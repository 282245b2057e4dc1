import type { TrophyRules } from './trophiesSlice';

/** The codes that hang in a season's arenas. */
export const arenaCodes = (rules: TrophyRules, seasonId: number | undefined): unknown[] =>
  Object.entries(rules.seasonal?.[seasonId ?? ''] ?? {})
    .filter(([key]) => key.toLowerCase().includes('_qr'))
    .map(([, code]) => code);

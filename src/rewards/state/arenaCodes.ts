import type { TrophyRules } from './trophiesSlice';

/** The codes with which viewers check in at the arenas of a season. */
export const arenaCodes = (rules: TrophyRules, seasonId: number | undefined): unknown[] =>
  Object.entries(rules.seasonal?.[seasonId ?? ''] ?? {})
    .filter(([key]) => key.toLowerCase().includes('_qr'))
    .map(([, code]) => code);

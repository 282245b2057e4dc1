import type { TrophyCategory, TrophyInfo } from './trophiesSlice';

/** The first trophy of a code in all categories. */
export const findTrophy = (
  categories: readonly TrophyCategory[],
  code: number | undefined,
): TrophyInfo | undefined =>
  categories.flatMap(({ trophies }) => trophies ?? []).find((trophy) => trophy.code === code);

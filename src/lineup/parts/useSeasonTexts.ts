import { useTexts, type Texts } from '@/core/texts/texts';

/** Texts that may differ from season to season; what a season doesn't name holds for all. */
export function useSeasonTexts(seasonId: number): Texts {
  const t = useTexts('season_specific');
  return (key, fallback, values) =>
    t(`${seasonId}.${key}`, t(`default.${key}`, fallback, values), values);
}

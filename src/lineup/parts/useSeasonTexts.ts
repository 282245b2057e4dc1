import { useTexts, type Texts } from '@/core/texts/texts';

/** Texts that may differ between seasons. */
export function useSeasonTexts(seasonId: number): Texts {
  const t = useTexts('season_specific');
  return (key, fallback, values) =>
    t(`${seasonId}.${key}`, t(`default.${key}`, fallback, values), values);
}

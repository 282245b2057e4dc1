import { useAppSelector } from '@/core/store/useAppSelector';
import { useTexts, type Texts } from '@/core/texts/texts';

/** The texts that name and explain this programme's rounds. */
export function useProgramTexts(): Texts {
  return useTexts(useAppSelector(({ lineup }) => `vote.${lineup.seasonInfo.short || 'kv'}`));
}

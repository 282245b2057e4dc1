import { useAppSelector } from '@/core/store/useAppSelector';
import { useTexts, type Texts } from '@/core/texts/texts';

/**
 * The texts that name and explain the voting rounds. Each TV programme has its own, and these are
 * for the programme of the running season.
 */
export function useProgramTexts(): Texts {
  return useTexts(useAppSelector(({ lineup }) => `vote.${lineup.seasonInfo.short || 'kv'}`));
}

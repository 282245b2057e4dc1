import { useTexts } from '@/core/texts/texts';

/** Returns the text of a question or an alternative. `undefined` if the language files lack it. */
export function useWording() {
  const t = useTexts('survey');
  return (named?: { copyvar?: string }) => (named?.copyvar ? t(named.copyvar, '') : '');
}

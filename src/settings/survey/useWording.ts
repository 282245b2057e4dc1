import { useTexts } from '@/core/texts/texts';

/** Gives the words of a question or an alternative; none, if the language files lack them. */
export function useWording() {
  const t = useTexts('survey');
  return (named?: { copyvar?: string }) => (named?.copyvar ? t(named.copyvar, '') : '');
}

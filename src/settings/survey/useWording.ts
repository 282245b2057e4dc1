import { useTexts } from '@/core/texts/texts';

/**
 * Returns a function for the text of a question or an alternative. The text is empty if the
 * language files lack it.
 */
export function useWording() {
  const t = useTexts('survey');
  return (named?: { copyvar?: string }) => (named?.copyvar ? t(named.copyvar, '') : '');
}

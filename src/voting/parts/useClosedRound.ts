import type { TextProps } from 'react-native';

import { useTexts } from '@/core/texts/texts';

/**
 * Lets a screen reader say with a round's name that the round is closed. Said of the lock alone, it
 * would seem to belong to the round before.
 */
export function useClosedRound() {
  const t = useTexts('vote.spoken');
  return (name: string): TextProps => ({
    role: 'img',
    'aria-label': `${name}, ${t('closed', 'Stängd').toLowerCase()}`,
  });
}

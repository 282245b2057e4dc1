/*
 * Centres a busy heart in the free space, and presents it to screen readers as one labelled
 * progress indicator.
 */
import { View } from 'react-native';

import { useTexts } from '@/core/texts/texts';
import { BusyHeart } from '@/ui/heart/BusyHeart';
import { shared } from './measures';

export function QuizLoader() {
  const t = useTexts('quiz.spoken');
  return (
    <View accessible role="progressbar" aria-label={t('loading', 'Laddar')} style={shared.centred}>
      <BusyHeart size={80} />
    </View>
  );
}

/*
 * Lets the viewer pick one of the offered categories and then start the round. Pressing a reel
 * only marks it here, and another press on a different reel moves the mark. The choice reaches the
 * parent when the start button is pressed.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useTexts } from '@/core/texts/texts';
import { shared } from '../kit/measures';
import { QuizButton } from '../kit/QuizButton';
import { Words } from '../kit/Words';
import type { QuizCategory } from '../state/records';
import { CategoryButton } from './CategoryButton';

/**
 * An upper limit: a shorter offer simply gives fewer reels.
 */
const REELS = 3;

interface Props {
  offered: QuizCategory[];
  onChoose: (category: QuizCategory) => void;
}

export function CategoryChoice({ offered, onChoose }: Props) {
  const t = useTexts('quiz.setup');
  // All categories, not just the offered ones. The reels take the plates they turn through from
  // these, but none of them can be chosen that way.
  const categories = useAppSelector(({ quiz }) => quiz.categories);
  // Undefined until a reel is pressed, and the start button stays disabled until then.
  const [selected, setSelected] = useState<QuizCategory>();
  return (
    <View style={[shared.centred, styles.page]}>
      <Words role="heading" size={36} face="Black">
        {t('choose_category', 'Välj din\ntävlingskategori')}
      </Words>
      <View>
        {offered.slice(0, REELS).map((cat, at) => (
          <CategoryButton
            key={cat.i}
            cat={cat}
            ind={at + 1}
            categories={categories}
            selectedCategory={selected}
            selectCategory={setSelected}
          />
        ))}
      </View>
      <Words size={18} style={styles.description}>
        {t(
          'description',
          'Du kommer nu att få 3 frågor att svara på sen går bollen över till din utmanare',
        )}
      </Words>
      <QuizButton
        label={t('btn_start_quiz', 'Starta Quiz')}
        disabled={!selected}
        onPress={() => selected && onChoose(selected)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { gap: rel(24) },
  description: { width: '80%', maxWidth: 500 },
});

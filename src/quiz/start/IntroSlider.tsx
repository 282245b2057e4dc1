/*
 * Shows the intro's cards in a row, above a button that calls `onDone`. All sizes are worked out
 * once, when the module loads, from the screen's measures: the card's width gives its height
 * unless the screen is too low, and the title's size gives the least room for text.
 */
import { StyleSheet, View } from 'react-native';

import { belowPage, headRoom, height, isPhone, rel, width } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { quizColors } from '@/ui/colorStyles';
import { SlideRow } from '@/ui/pages/SlideRow';
import { narrowing, shared } from '../kit/measures';
import { QuizButton } from '../kit/QuizButton';

const cardWidth = isPhone ? width * narrowing - rel(80) : (2 * width) / 3 - rel(100);
/**
 * From a `narrowing` of 1 the title is 28; below that it shrinks with the screen, but never under
 * 14.
 */
const TITLE = narrowing < 1 ? Math.max(14, rel(22 * narrowing)) : 28;
const LINE = 1.1 * TITLE;
/**
 * The height that the logo, the dots, the button and the bar leave for a card, so that nobody has
 * to scroll.
 */
const free = height - headRoom - belowPage - rel(372) - 30;
/**
 * A card 300 wide wants a height of 390, but gets 350 if only that much is free.
 */
const cardHeight = Math.min(1.3 * cardWidth, free);
/** The height below the picture. Two lines of text always fit. */
const foot = Math.max(0.15 * cardHeight, 2.2 * LINE);
/**
 * With a title of 28, a line is 30.8 high and the foot at least 67.76, where two lines take 61.6.
 */
const size = { width: cardWidth, height: cardHeight, foot, tilt: 5 };

/** Four cards that explain the quiz. */
export function IntroSlider({ onDone }: { onDone: () => void }) {
  const t = useTexts('quiz.onboarding');
  const slides = [
    {
      title: t('slide_1', 'Utmana en vän\neller främling'),
      picture: require('@/assets/img/quiz/intro1.jpg'),
    },
    { title: t('slide_2', 'Välj en kategori'), picture: require('@/assets/img/quiz/intro2.jpg') },
    {
      title: t('slide_3', 'Fyra omgångar och\nflest rätt vinner'),
      picture: require('@/assets/img/quiz/intro3.jpg'),
    },
    {
      title: t('slide_4', 'Vid lika vinner den\nsom var snabbast'),
      picture: require('@/assets/img/quiz/intro4.jpg'),
    },
  ];
  return (
    <View style={[shared.centred, styles.page]}>
      <SlideRow
        testID="quiz-intro"
        {...{ slides, size }}
        dotColour={quizColors.green}
        titleStyle={styles.title}
      />
      <QuizButton label={t('btn_continue', 'Fortsätt')} onPress={onDone} />
    </View>
  );
}

/**
 * `foot` is reckoned from LINE alone, so padding on the title would take room from its second
 * line.
 */
const styles = StyleSheet.create({
  page: { paddingTop: rel(10), paddingBottom: rel(44), overflow: 'hidden' },
  title: { paddingVertical: 0, paddingHorizontal: 0, fontSize: TITLE, lineHeight: LINE },
});

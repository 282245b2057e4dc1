import { StyleSheet, View } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';

import { height, isPhone, rel, width } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { quizColors } from '@/ui/colorStyles';
import { PageDots } from '@/ui/slides/PageDots';
import { SlideCard } from '@/ui/slides/SlideCard';
import { useSlides } from '@/ui/slides/useSlides';
import { narrowing, shared } from '../common/measures';
import { QuizButton } from '../common/QuizButton';

const cardWidth = isPhone ? width * narrowing - rel(80) : (2 * width) / 3 - rel(100);
const size = { width: cardWidth, height: Math.min(1.2 * cardWidth, 0.45 * height), tilt: 5 };
const DROP = 20;
const TITLE = narrowing < 1 ? Math.max(14, rel(22 * narrowing)) : 28;

/** Four cards on how the quiz works. */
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
  const { index, position, swipe } = useSlides(slides.length, size.width);
  return (
    <View style={[shared.centred, styles.page]}>
      <GestureDetector gesture={swipe} touchAction="pan-y">
        <View testID="quiz-intro" style={styles.area}>
          {slides.map((slide, at) => (
            <SlideCard
              key={at}
              {...slide}
              at={at}
              size={size}
              drop={DROP}
              titleStyle={styles.title}
              position={position}
            />
          ))}
        </View>
      </GestureDetector>
      <PageDots count={slides.length} current={index} colour={quizColors.green} />
      <QuizButton label={t('btn_continue', 'Fortsätt')} onPress={onDone} />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { paddingTop: rel(10), paddingBottom: rel(44), overflow: 'hidden' },
  area: { width, height: size.height + DROP + rel(20), alignItems: 'center', userSelect: 'none' },
  title: { paddingVertical: rel(12), fontSize: TITLE, lineHeight: 1.2 * TITLE },
});

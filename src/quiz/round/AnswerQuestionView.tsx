/*
 * Shows one question with its answers and takes the viewer through it: the time bar runs, an
 * answer is given or the time ends, and the verdict is shown and spoken. The question hook owns
 * the given answer, and almost everything here follows from whether there is one. It locks the
 * answers, colours them, and puts the continue button where the bar was. The parent must mount a
 * new view for each question, because the order of the answers is kept in state.
 */
import { useState, useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';

import { ANSWER_TIME } from '@/core/contest/rules';
import { height, isPhone, rel, width } from '@/core/deviceMetrics';
import { useGoBack } from '@/core/navigation/useGoBack';
import { useTexts } from '@/core/texts/texts';
import { shuffled } from '@/core/values/collections';
import { useSay } from '@/device/screen/useSay';
import { useWayBack } from '@/device/screen/wayBack';
import { foreground } from '@/device/system/foreground';
import { Pressable } from '@/ui/controls/Pressable';
import { baseColors, quizColors } from '@/ui/colorStyles';
import { narrowing } from '../kit/measures';
import { once } from '../kit/motions';
import { QuizButton } from '../kit/QuizButton';
import { Words } from '../kit/Words';
import type { QuizAnswer, QuizQuestion } from '../state/records';
import { READING_TIME, useQuestion } from './useQuestion';

const CARD = Math.min(0.9 * width, rel(500));
/**
 * Narrower than the card, so that the track keeps a margin on both sides.
 */
const TRACK = Math.min(CARD, isPhone ? 0.9 * width * narrowing : 450) - rel(30);
/**
 * The track has a padding of 2.5 on each side, which leaves 5 less for the bar. The bar starts
 * moved left by all but rel(30) of its width: with a bar of 300 and a rel(30) of 30 it starts at
 * -270, and 30 of it can be seen.
 */
const BAR = TRACK - 5;

/**
 * The bar that shows the time slides into its track from the left, and so seems to grow. If its
 * width really changed, every frame would need a new layout.
 */
const running = once(
  { from: { transform: [{ translateX: rel(30) - BAR }] }, to: { transform: [{ translateX: 0 }] } },
  ANSWER_TIME,
  READING_TIME,
  'linear',
);

interface Props {
  question: QuizQuestion;
  /** The title of the round's category. */
  title: string;
  onAnswer: (answer: QuizAnswer) => void;
  onContinue: () => void;
}

/** The current question. Its time starts half a second after it is shown. */
export function AnswerQuestionView({ question, title, onAnswer, onContinue }: Props) {
  const t = useTexts('quiz.setup');
  // Shuffled once, when the view mounts. Shuffling in each render would move the answers under the
  // viewer's finger.
  const [answers] = useState(() => shuffled(Object.entries(question.a)));
  const tSpoken = useTexts('quiz.spoken');
  const { given, choose, skip } = useQuestion(question, onAnswer);
  const isInFront = useSyncExternalStore(foreground.subscribe, foreground.state) === 'active';
  const answer = question.a[question.c];
  // Before an answer is given this already holds the text for a wrong one. That does no harm,
  // because it is spoken only once there is an answer.
  const verdict = given?.c
    ? tSpoken('right', 'Rätt')
    : tSpoken('right_answer', 'Fel. Rätt: {{answer}}', { answer });
  // Who leaves the app ends the question. Then wait until they are back, and can hear this.
  const isHeard = !!given && isInFront;
  useSay(isHeard && verdict);
  const goBack = useGoBack();
  // Going back counts as no answer, like leaving the app. Otherwise somebody could read the
  // question and come back later.
  useWayBack(!given, () => {
    // The question is ended first, while this view is still mounted, and only then does the page
    // go back.
    skip();
    goBack();
  });

  // Later styles win, so the order matters. If 3 is right and 2 was chosen, 2 turns red and 3
  // green. If 3 was chosen, it gets both colours and green covers red. With no answer, the right
  // one turns green and all of them fade.
  const lookOf = (id: number) => [
    styles.answer,
    given?.a === id && styles.wrong,
    given && question.c === id && styles.right,
    given?.a === null && styles.pale,
  ];
  return (
    <View testID="question" style={cardStyle}>
      <Words size={16} dark>
        {title}
      </Words>
      <View style={styles.question}>
        <Words role="heading" size={24} face="Bold" dark>
          {question.q}
        </Words>
      </View>
      <View style={styles.answers}>
        {answers.map(([id, text]) => (
          <Pressable
            key={id}
            role="button"
            disabled={!!given}
            onPress={() => choose(Number(id))}
            style={lookOf(Number(id))}
          >
            <Words size={18} face="Bold">
              {text}
            </Words>
          </Pressable>
        ))}
      </View>
      <View style={styles.foot}>
        {given ? (
          <QuizButton label={t('btn_continue', 'Fortsätt')} onPress={onContinue} />
        ) : (
          <View testID="time-bar" style={styles.track}>
            <View style={styles.groove}>
              <Animated.View style={[styles.bar, running]} />
            </View>
          </View>
        )}
      </View>
    </View>
  );
}

/**
 * The foot has a fixed height, so the card doesn't jump when the button replaces the bar. On a
 * phone two answers fit side by side: with a width of 400 and a card of 360, each is 165 wide, and
 * two with their gap take 337.
 */
const styles = StyleSheet.create({
  card: {
    width: CARD,
    minHeight: width < 430 ? 0.6 * height : Math.min(0.5 * height, rel(600)),
    paddingTop: rel(16),
    borderWidth: 4,
    borderColor: quizColors.green,
    borderRadius: rel(24),
    backgroundColor: baseColors.white,
  },
  question: {
    flexGrow: 1,
    justifyContent: 'center',
    paddingHorizontal: rel(18),
    paddingVertical: rel(8),
  },
  answers: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 7 },
  answer: {
    width: isPhone ? Math.min(0.45 * width, CARD / 2) - 15 : 210,
    minHeight: rel(80),
    justifyContent: 'center',
    padding: rel(6),
    borderRadius: rel(14),
    backgroundColor: baseColors.black,
  },
  right: { backgroundColor: baseColors.green },
  wrong: { backgroundColor: baseColors.red },
  pale: { opacity: 0.5 },
  foot: { height: rel(86), alignItems: 'center', justifyContent: 'center' },
  track: {
    width: TRACK,
    height: rel(30),
    padding: 2.5,
    borderRadius: 999,
    backgroundColor: 'white',
  },
  groove: { flex: 1, overflow: 'hidden', borderRadius: 999 },
  bar: { flex: 1, borderRadius: 999, backgroundColor: quizColors.green },
});

/**
 * The empty cards behind the current question use this too, so that the whole stack has one shape.
 */
export const cardStyle = styles.card;

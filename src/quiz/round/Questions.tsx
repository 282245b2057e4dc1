import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { Navigate } from 'react-router';

import { ios, rel } from '@/core/deviceMetrics';
import { useDispatch } from '@/core/store/useDispatch';
import { FirstHeading } from '@/ui/text/FirstHeading';
import { shared } from '../kit/measures';
import { once } from '../kit/motions';
import { Mark } from '../kit/signs';
import { sendAnswer, sendWaitingAnswers } from '../state/answerQueue';
import { resultPath } from '../state/paths';
import type { Move, QuizAnswer, QuizQuestion } from '../state/records';
import { AnswerQuestionView, cardStyle } from './AnswerQuestionView';

/** The result waits at most this long until all answers are sent. */
const PATIENCE = 3000;
const OFFSET = ios ? 22 : 18;

const behind = (depth: number) => ({
  transform: [{ translateY: depth * OFFSET }, { scaleX: 1 - 0.1 * depth }],
});
const comingForward = once({ from: behind(1), to: behind(0) }, 250);

interface Props {
  move: Move;
  title: string;
  questions: QuizQuestion[];
}

/** The questions of a round as a stack, starting with the first one without an answer. */
export function Questions({ move, title, questions }: Props) {
  const dispatch = useDispatch();
  const [marks, setMarks] = useState(() =>
    questions.map(({ an = -1, re }) => (an > -1 ? Number(re === 1) : -1)),
  );
  const [current, setCurrent] = useState(() => marks.indexOf(-1));
  const [isEnding, setEnding] = useState(false);

  useEffect(() => {
    if (!isEnding) return;
    const end = () => setCurrent(-1);
    const timer = setTimeout(end, PATIENCE);
    void Promise.resolve(dispatch(sendWaitingAnswers())).then(end);
    return () => clearTimeout(timer);
  }, [isEnding, dispatch]);

  // Replace this path. Otherwise going back from the result would lead here, and at once to the
  // result again.
  if (current < 0) return <Navigate to={resultPath(move.id)} replace />;

  const onAnswer = (answer: QuizAnswer) => {
    setMarks(marks.map((mark, at) => (at === current ? answer.c : mark)));
    void dispatch(sendAnswer(move, answer));
  };
  const onContinue = () => (marks.includes(-1) ? setCurrent(marks.indexOf(-1)) : setEnding(true));
  const depths = questions.slice(current + 1).map((_, at) => at + 1);
  return (
    <FirstHeading of={`question ${current}`} style={[shared.centred, styles.page]}>
      <View style={styles.marks}>
        {marks.map((mark, at) => (
          <Mark key={at} mark={mark} isCurrent={at === current} />
        ))}
      </View>
      <View>
        {/*
         * The cards behind are empty, so that nobody can read a question before its time starts.
         */}
        {depths.reverse().map((depth) => (
          <View key={depth} style={[cardStyle, StyleSheet.absoluteFill, behind(depth)]} />
        ))}
        <Animated.View key={`card ${current}`} style={comingForward}>
          <AnswerQuestionView
            question={questions[current]}
            title={title}
            onAnswer={onAnswer}
            onContinue={onContinue}
          />
        </Animated.View>
      </View>
    </FirstHeading>
  );
}

const styles = StyleSheet.create({
  page: { gap: rel(24), overflow: 'hidden' },
  marks: { flexDirection: 'row', gap: rel(14) },
});

import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { ANSWER_TIME } from '@/core/contest/rules';
import { foreground } from '@/device/system/foreground';
import type { QuizAnswer, QuizQuestion } from '../state/records';

export const READING_TIME = 500;

/**
 * Takes one answer to the current question. If the time ends, or if the viewer goes back or leaves
 * the app, the question counts as unanswered (`a` is null). With equal points the faster player
 * wins, so a clock measures the time used: a timer would run late on a slow phone.
 */
export function useQuestion({ i, c }: QuizQuestion, onAnswer: (answer: QuizAnswer) => void) {
  const [given, setGiven] = useState<QuizAnswer>();
  const shownAt = useRef(0);
  const isAnswered = useRef(false);

  function answer(a: number | null, used = performance.now() - shownAt.current - READING_TIME) {
    if (isAnswered.current) return;
    isAnswered.current = true;
    const t = Math.round(Math.min(ANSWER_TIME, Math.max(0, used)));
    const record: QuizAnswer = { i, a, c: a === c ? 1 : 0, t };
    setGiven(record);
    onAnswer(record);
  }
  const giveUp = useEffectEvent((used?: number) => answer(null, used));

  useEffect(() => {
    shownAt.current = performance.now();
    const end = setTimeout(() => giveUp(ANSWER_TIME), READING_TIME + ANSWER_TIME);
    const stopListening = foreground.subscribe((state) => state !== 'active' && giveUp());
    return () => {
      clearTimeout(end);
      stopListening();
    };
  }, []);

  return { given, choose: (id: number) => answer(id), skip: () => answer(null) };
}

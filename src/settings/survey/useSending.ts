import { useEffect, useRef, useState } from 'react';

import { useDispatch } from '@/core/store/useDispatch';
import { checkForAchievements } from '@/rewards/state/achievements';
import { sendSurveyAnswers } from '../state/sendSurveyAnswers';
import type { Answers, Survey } from '../state/surveyApi';

/** The last answer stays visible for at least this long, even if the service is fast. */
const LEAST = 2000;

/** Sends the answers. They are "taken" only when the service has confirmed it. */
export function useSending(surveyId: Survey['id']) {
  const dispatch = useDispatch();
  const [phase, setPhase] = useState<'unsent' | 'sending' | 'failed' | 'taken'>('unsent');
  // A ref, because a second press may come before the first is drawn.
  const isLocked = useRef(false);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);

  async function send(answers: Answers) {
    if (isLocked.current) return;
    isLocked.current = true;
    setPhase('sending');
    const pause = new Promise<void>((resolve) => (timer.current = setTimeout(resolve, LEAST)));
    const sent = dispatch(sendSurveyAnswers(surveyId, answers)).catch(() => false);
    void dispatch(checkForAchievements({}, 'submitted_survey'));
    if (await sent) {
      await pause;
      setPhase('taken');
    } else {
      clearTimeout(timer.current);
      isLocked.current = false;
      setPhase('failed');
    }
  }
  return { phase, send };
}

import { useState } from 'react';

import { useDispatch } from '@/core/store/useDispatch';
import { wait } from '@/core/values/wait';
import { checkForAchievements } from '@/rewards/state/achievements';
import { useOneAtATime } from '@/ui/useOneAtATime';
import { sendSurveyAnswers } from '../state/sendSurveyAnswers';
import type { Answers, Survey } from '../state/surveyApi';

/** The last answer stays visible for at least this long, even if the service is fast. */
const LEAST = 2000;

/**
 * Sends the answers. When `phase` is "taken", the service has the answers, or may have them
 * although no reply came.
 */
export function useSending(surveyId: Survey['id']) {
  const dispatch = useDispatch();
  const [phase, setPhase] = useState<'unsent' | 'sending' | 'failed' | 'taken'>('unsent');
  const oneAtATime = useOneAtATime();

  const send = (answers: Answers) =>
    oneAtATime(async () => {
      setPhase('sending');
      const pause = wait(LEAST);
      const sent = dispatch(sendSurveyAnswers(surveyId, answers)).catch(() => false);
      void dispatch(checkForAchievements({}, 'submitted_survey'));
      if (!(await sent)) return setPhase('failed');
      await pause;
      setPhase('taken');
    });
  return { phase, send };
}

import { useEffect, useState } from 'react';

import { updateTexts } from '@/backend/locale';
import { keepAsking, useAnotherTry } from '@/core/life/tries';
import { useDispatch } from '@/core/store/useDispatch';
import { whileWanted } from '@/core/values/lateAnswers';
import { useTimeout } from '@/ui/useTimeout';
import { isSurveyId, requestSurvey, type Survey } from '../state/surveyApi';
import { useWording } from './useWording';

/**
 * How long a survey waits for a missing text before it shows without it. By then the app has looked
 * for the text in the language files several times.
 */
const PATIENCE = 15_000;

/**
 * Asks until the survey is loaded, or the service says that there is none. The service may publish
 * a survey before its questions, and before the language files have their texts.
 */
export function useLoadedSurvey(id: string): Survey | undefined {
  const dispatch = useDispatch();
  const wordsOf = useWording();
  const [survey, setSurvey] = useState<Survey>();
  const [isReady, setReady] = useState(false);
  useEffect(() => {
    if (!isSurveyId(id)) return;
    return keepAsking(() => requestSurvey(id), setSurvey);
  }, [id]);

  const lacksTexts = !!survey?.questions.some((one) => one.copyvar && !wordsOf(one));
  const { tries, onFailure: tryAgain } = useAnotherTry();
  useEffect(() => {
    if (!lacksTexts) return;
    const updated = dispatch(updateTexts()).catch(() => {});
    // Even after an update that worked, the texts may still be missing.
    return whileWanted(updated, tryAgain);
  }, [dispatch, lacksTexts, tries, tryAgain]);

  useTimeout(() => setReady(true), lacksTexts && !isReady ? PATIENCE : null);

  // Once the survey shows, it stays, even if a text goes missing later: hiding it would lose the
  // answers.
  if (survey && !lacksTexts && !isReady) setReady(true);
  return isReady ? survey : undefined;
}

import { useEffect, useState } from 'react';

import { updateTexts } from '@/backend/locale';
import { keepAsking } from '@/core/life/tries';
import { useDispatch } from '@/core/store/useDispatch';
import { Failure } from '@/core/values/failures';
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
  useEffect(() => {
    if (!lacksTexts) return;
    const update = async () => {
      await dispatch(updateTexts());
      // Always throw, so that `keepAsking` calls this again. That ends when the texts are there:
      // React then cleans up this effect, because `lacksTexts` has changed.
      throw new Failure({ message: 'The survey has no texts yet.', meaning: 'later' });
    };
    return keepAsking(update, () => {});
  }, [dispatch, lacksTexts]);

  useTimeout(() => setReady(true), lacksTexts && !isReady ? PATIENCE : null);

  // Once the survey shows, it stays, even if a text goes missing later: hiding it would lose the
  // answers.
  if (survey && !lacksTexts && !isReady) setReady(true);
  return isReady ? survey : undefined;
}

import { useEffect, useState } from 'react';

import { updateTexts } from '@/backend/locale';
import { keepAsking } from '@/core/life/tries';
import { useDispatch } from '@/core/store/useDispatch';
import { Failure } from '@/core/values/failures';
import { isSurveyId, requestSurvey, type Survey } from '../state/surveyApi';
import { useWording } from './useWording';

/**
 * Asks until the survey is loaded, or the service says that there is none. It may be open before its
 * questions are there, and before the language files have their texts.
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
      // If they are there now, this effect has ended.
      throw new Failure({ message: 'The survey has no texts yet.', meaning: 'later' });
    };
    return keepAsking(update, () => {});
  }, [dispatch, lacksTexts]);

  // What somebody answers must not vanish with a text.
  if (survey && !lacksTexts && !isReady) setReady(true);
  return isReady ? survey : undefined;
}

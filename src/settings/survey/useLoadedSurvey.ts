import { useEffect, useState } from 'react';

import { isSurveyId, requestSurvey, type Survey } from '@/backend/http/surveyApi';
import { membersOf } from '@/core/values/failures';
import { keepAsking } from '@/core/values/lateAnswers';

const PAUSE = 5000;

/** Asks until the survey is loaded, or the service says that there is none. */
export function useLoadedSurvey(id: string): Survey | undefined {
  const [survey, setSurvey] = useState<Survey>();
  useEffect(() => {
    if (!isSurveyId(id)) return;
    return keepAsking(() => requestSurvey(id), setSurvey, {
      pause: PAUSE,
      goesOn: (failure) => Number(membersOf(failure).status) !== 404,
    });
  }, [id]);
  return survey;
}

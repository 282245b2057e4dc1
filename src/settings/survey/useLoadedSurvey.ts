import { useEffect, useState } from 'react';

import { isSurveyId, requestSurvey, type Survey } from '@/backend/http/surveyApi';
import { keepAsking } from '@/core/life/tries';

/** Asks until the survey is loaded, or the service says that there is none. */
export function useLoadedSurvey(id: string): Survey | undefined {
  const [survey, setSurvey] = useState<Survey>();
  useEffect(() => {
    if (!isSurveyId(id)) return;
    return keepAsking(() => requestSurvey(id), setSurvey);
  }, [id]);
  return survey;
}

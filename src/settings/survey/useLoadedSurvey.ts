import { useEffect, useState } from 'react';

import { isSurveyId, requestSurvey, type Survey } from '@/backend/http/surveyApi';
import { membersOf } from '@/core/values/failures';

const PAUSE = 5000;

/** Asks until the survey comes, or the service says that there is none. */
export function useLoadedSurvey(id: string): Survey | undefined {
  const [survey, setSurvey] = useState<Survey>();
  useEffect(() => {
    if (!isSurveyId(id)) return;
    let isWanted = true;
    let timer: ReturnType<typeof setTimeout> | undefined;
    const ask = () =>
      requestSurvey(id).then(
        (given) => isWanted && setSurvey(given),
        (failure: unknown) => {
          if (isWanted && Number(membersOf(failure).status) !== 404) timer = setTimeout(ask, PAUSE);
        },
      );
    void ask();
    return () => {
      isWanted = false;
      clearTimeout(timer);
    };
  }, [id]);
  return survey;
}

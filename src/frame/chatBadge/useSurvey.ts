import { useEffect } from 'react';

import { currentUser } from '@/backend/user/currentUser';
import { getHistory } from '@/core/navigation/globalHistory';
import { globalStore } from '@/core/store/globalStore';
import { useAppSelector } from '@/core/store/useAppSelector';
import { activeSurvey, surveyPath } from '@/settings/state/activeSurvey';

/** Leads to the survey of the moment, once for each start of the app. */
export function useSurvey(): void {
  const survey = useAppSelector(activeSurvey);
  useEffect(() => {
    const state = globalStore.getState();
    const { location, navigate } = getHistory();
    const path = location?.pathname ?? '';
    const isBusy = path.includes('/login') || path.includes('/survey');
    if (!survey || isBusy || state.app.lockdown || !currentUser(state)?.hasSeenIntro) return;
    navigate?.(surveyPath(survey));
  }, [survey]);
}

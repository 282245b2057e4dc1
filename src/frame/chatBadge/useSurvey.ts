import { useEffect } from 'react';

import { currentUser } from '@/backend/currentUser';
import { getHistory } from '@/core/globalHistory';
import { globalStore } from '@/core/globalStore';
import { useAppSelector } from '@/core/useAppSelector';

/** Leads to the survey of the moment, once for each start of the app. */
export function useSurvey(): void {
  const survey = useAppSelector(({ app }) => app.activeSurvey);
  useEffect(() => {
    const state = globalStore.getState();
    const { location, navigate } = getHistory();
    const path = location?.pathname ?? '';
    const isBusy = path.includes('/login') || path.includes('/survey');
    if (!survey || isBusy || state.app.lockdown || !currentUser(state)?.hasSeenIntro) return;
    navigate?.(`/survey/${survey}`);
  }, [survey]);
}

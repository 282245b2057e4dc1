import { useEffect, useRef } from 'react';
import { useLocation } from 'react-router';

import { currentUser } from '@/backend/user/currentUser';
import { getHistory } from '@/core/navigation/globalHistory';
import { globalStore } from '@/core/store/globalStore';
import { useAppSelector } from '@/core/store/useAppSelector';
import { isRoundPath } from '@/quiz/state/paths';
import { activeSurvey, surveyPath } from '@/settings/state/activeSurvey';

/** Leads to the current survey, once for each start of the app. */
export function useSurvey(): void {
  const survey = useAppSelector(activeSurvey);
  const path = useLocation().pathname;
  const isCovered = useAppSelector(({ life }) => !!life.overlay || !!life.chatoverlay);
  const dealtWith = useRef<typeof survey>(undefined);
  useEffect(() => {
    // The questions of the quiz have a time limit, so the survey waits until the round is over. It
    // also waits until what is open over the screen is closed.
    if (survey === dealtWith.current || isRoundPath(path) || isCovered) return;
    dealtWith.current = survey;
    const state = globalStore.getState();
    const isBusy = path.includes('/login') || path.includes('/survey');
    if (!survey || isBusy || state.app.lockdown || !currentUser(state)?.hasSeenIntro) return;
    getHistory().navigate?.(surveyPath(survey));
  }, [survey, path, isCovered]);
}

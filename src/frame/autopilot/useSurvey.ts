import { useEffect, useEffectEvent, useRef } from 'react';
import { useLocation } from 'react-router';

import { currentUser } from '@/backend/user/currentUser';
import { viewerIsMinor } from '@/backend/user/isMinor';
import { getHistory } from '@/core/navigation/globalHistory';
import { globalStore } from '@/core/store/globalStore';
import { useAppSelector } from '@/core/store/useAppSelector';
import { activeSurvey, surveyPath } from '@/settings/state/activeSurvey';
import { useInterval } from '@/ui/useInterval';
import { areHandsFull, isTimed } from './busy';

/** How often to check whether a waiting survey can open now. */
const LOOK = 1000;

/**
 * Leads to a new survey, at most once. After a restart of the app or another sign-in, the current
 * survey counts as new again.
 */
export function useSurvey(): void {
  const survey = useAppSelector(activeSurvey);
  const path = useLocation().pathname;
  const isCovered = useAppSelector(
    ({ life }) => !!life.overlay || !!life.chatoverlay || life.videoFullscreen,
  );
  const dealtWith = useRef<typeof survey>(undefined);

  const lead = () => {
    // The survey waits while the viewer votes or answers the quiz, or something covers the screen.
    if (survey === dealtWith.current || isTimed(path) || isCovered) return;
    if (survey && areHandsFull()) return;
    const state = globalStore.getState();
    // A child gets the survey later, when a guardian has agreed.
    if (viewerIsMinor(state)) return;
    dealtWith.current = survey;
    const isBusy = path.includes('/login') || path.includes('/survey');
    if (!survey || isBusy || state.app.lockdown || !currentUser(state)?.hasSeenIntro) return;
    getHistory().navigate?.(surveyPath(survey));
  };
  const leadAtOnce = useEffectEvent(lead);
  useEffect(() => leadAtOnce(), [survey, path, isCovered]);
  useInterval(lead, survey ? LOOK : null);
}

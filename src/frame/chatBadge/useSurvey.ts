import { useEffect, useEffectEvent, useRef } from 'react';
import { useLocation } from 'react-router';

import { currentUser } from '@/backend/user/currentUser';
import { viewerIsMinor } from '@/backend/user/isMinor';
import { getHistory } from '@/core/navigation/globalHistory';
import { globalStore } from '@/core/store/globalStore';
import { useAppSelector } from '@/core/store/useAppSelector';
import { keyboard } from '@/device/keyboard/keyboard';
import { fingers } from '@/device/touch/fingers';
import { isRoundPath } from '@/quiz/state/paths';
import { activeSurvey, surveyPath } from '@/settings/state/activeSurvey';
import { hasUnsentText } from '@/ui/fields/useOutgoingText';
import { useInterval } from '@/ui/useInterval';

/** How often it looks whether the viewer's hands are free. */
const LOOK = 1000;

/** Leads to the current survey, once for each start of the app. */
export function useSurvey(): void {
  const survey = useAppSelector(activeSurvey);
  const path = useLocation().pathname;
  const isCovered = useAppSelector(({ life }) => !!life.overlay || !!life.chatoverlay);
  const dealtWith = useRef<typeof survey>(undefined);

  const lead = () => {
    // The questions of the quiz have a time limit, and so has a song on stage. The survey waits
    // until they are left. It also waits until what is open over the screen is closed.
    const isPlaying = isRoundPath(path) || path.startsWith('/vote');
    if (survey === dealtWith.current || isPlaying || isCovered) return;
    // What somebody is writing would be lost.
    if (survey && (hasUnsentText() || keyboard.isInUse() || fingers.areDown())) return;
    const state = globalStore.getState();
    // Without a guardian's yes it is closed to them. With it, the survey comes.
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

import { useState } from 'react';
import { useLocation } from 'react-router';

import { currentUser } from '@/backend/user/currentUser';
import { isMinor } from '@/backend/user/isMinor';
import { useAppSelector } from '@/core/store/useAppSelector';
import { OnboardingView } from './OnboardingView';

interface Props {
  /** Whether the screen at a path has a time limit, as the vote has for the song on stage. */
  isTimed: (path: string) => boolean;
}

/**
 * Introduces the app, but not to a child without a guardian's approval. First, new viewers choose a
 * username on the page `/intro`, which sets `hasSeenIntro`. The introduction doesn't begin over a
 * screen with a time limit, or during lockdown.
 */
export function Onboarding({ isTimed }: Props) {
  const { pathname } = useLocation();
  const isDue = useAppSelector((state) => {
    const { appReady, appLoading } = state.life;
    const user = currentUser(state);
    return appReady && !appLoading && !!user?.hasSeenIntro && !isMinor(user);
  });
  const isLocked = useAppSelector(({ app }) => !!app.lockdown);
  // Once the introduction has begun, it stays, wherever the viewer goes.
  const [hasBegun, setBegun] = useState(false);
  if (isDue && !hasBegun && !isLocked && !isTimed(pathname)) setBegun(true);
  return isDue && hasBegun ? <OnboardingView /> : null;
}

import { useState } from 'react';
import { useLocation } from 'react-router';

import { currentUser } from '@/backend/user/currentUser';
import { isMinor } from '@/backend/user/isMinor';
import { useAppSelector } from '@/core/store/useAppSelector';
import { OnboardingView } from './OnboardingView';

interface Props {
  /** Whether what people do at a path can't wait, such as voting for the song on stage. */
  isTimed: (path: string) => boolean;
}

/**
 * Shows the introduction to an adult who has chosen a username. It doesn't begin while they do
 * something that can't wait, or during lockdown.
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

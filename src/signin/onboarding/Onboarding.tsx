import { currentUser } from '@/backend/currentUser';
import { isMinor } from '@/backend/isMinor';
import { useAppSelector } from '@/core/useAppSelector';
import { OnboardingView } from './OnboardingView';

/** Waits with the carousels for an adult who has chosen a username. */
export function Onboarding() {
  const isDue = useAppSelector((state) => {
    const { appReady, appLoading } = state.life;
    const user = currentUser(state);
    return appReady && !appLoading && !!user?.hasSeenIntro && !isMinor(user);
  });
  return isDue ? <OnboardingView /> : null;
}

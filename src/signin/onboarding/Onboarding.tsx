import { currentUser } from '@/backend/user/currentUser';
import { isMinor } from '@/backend/user/isMinor';
import { useAppSelector } from '@/core/store/useAppSelector';
import { OnboardingView } from './OnboardingView';

/** Shows the introduction to an adult who has chosen a username. */
export function Onboarding() {
  const isDue = useAppSelector((state) => {
    const { appReady, appLoading } = state.life;
    const user = currentUser(state);
    return appReady && !appLoading && !!user?.hasSeenIntro && !isMinor(user);
  });
  return isDue ? <OnboardingView /> : null;
}

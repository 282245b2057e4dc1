import { handDown } from '@/backend/handedDown';
import { addRank } from '@/frame/notices';
import { checkForAchievements, unlockRewards } from '@/rewards/achievements';
import { logout } from '@/signin/logout';
import { revalidateTerms } from '@/signin/revalidateTerms';
import { saveUserData } from '@/signin/sharedLogin';
import { handleNotifications } from './idleRequests';

/** Gives the low layers what they need of the high ones, before anything runs. */
export function wireLayers(): void {
  handDown({
    logout,
    revalidateTerms,
    saveUserData,
    handleNotifications,
    checkForAchievements,
    unlockRewards,
    addRank,
  });
}

import { handDown } from '@/backend/handedDown';
import { addRank } from '@/core/notices/notices';
import { checkForAchievements, unlockRewards } from '@/rewards/state/achievements';
import { logout } from '@/signin/state/session/logout';
import { revalidateTerms } from '@/signin/state/terms/revalidateTerms';
import { saveUserData } from '@/signin/state/session/sharedLogin';
import { handleNotifications } from './start/idleRequests';
import type { Persistence } from './store/persistence';

/** Gives the low layers what they need of the high ones, before anything runs. */
export function wireLayers({ dispatchKept }: Persistence): void {
  handDown({
    logout,
    revalidateTerms,
    saveUserData,
    dispatchKept,
    handleNotifications,
    checkForAchievements,
    unlockRewards,
    addRank,
  });
}

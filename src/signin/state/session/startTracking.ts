import { getVexonId } from '@/backend/accounts/accountClient';
import { sdkTracker, TrackCustomEvent } from '@/backend/accounts/tracking';
import { currentUser } from '@/backend/user/currentUser';
import { isMinor } from '@/backend/user/isMinor';
import type { UserRecord } from '@/backend/user/userRecord';
import type { Dispatch } from '@/core/store/actions';
import { globalStore } from '@/core/store/globalStore';
import { setVexonId } from '@/core/life/lifeActions';

/**
 * Begins usage tracking. If `vexonId` is given, the tracking has begun already, and this does
 * nothing.
 */
export async function startTracking(
  user: UserRecord,
  dispatch: Dispatch,
  vexonId: string | false = false,
): Promise<void> {
  if (vexonId) return;
  try {
    const { idToken } = await getVexonId(user);
    const viewer = currentUser(globalStore.getState());
    // A child may have accepted new terms during the call. Until a guardian agrees to them too,
    // nothing is tracked.
    if (viewer?.userId !== user.userId || isMinor(viewer)) return;
    if (idToken) {
      sdkTracker().setActiveUserToken(idToken);
      dispatch(setVexonId(idToken));
    }
    TrackCustomEvent('usersignedin', 'signedin');
  } catch {
    // If this fails, nothing is tracked until the next login tries again.
  }
}

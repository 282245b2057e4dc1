import { getVexonId } from '@/backend/accounts/accountClient';
import { sdkTracker, TrackCustomEvent } from '@/backend/accounts/tracking';
import type { UserRecord } from '@/backend/user/userRecord';
import type { Dispatch } from '@/core/store/actions';
import { globalStore } from '@/core/store/globalStore';
import { setVexonId } from '@/core/life/lifeActions';

/** Allows usage tracking, unless the user has an id for it already. */
export async function startTracking(
  user: UserRecord,
  dispatch: Dispatch,
  vexonId: string | false = false,
): Promise<void> {
  if (vexonId) return;
  try {
    const { idToken } = await getVexonId(user);
    if (globalStore.getState().user.currentUserId !== user.userId) return;
    if (idToken) {
      sdkTracker().setActiveUserToken(idToken);
      dispatch(setVexonId(idToken));
    }
    TrackCustomEvent('usersignedin', 'signedin');
  } catch {
    // If it fails, nothing is tracked.
  }
}

import { getVexonId } from '@/backend/accountClient';
import { sdkTracker, TrackCustomEvent } from '@/backend/tracking';
import type { UserRecord } from '@/backend/userRecord';
import type { Dispatch } from '@/core/actions';
import { globalStore } from '@/core/globalStore';
import { setVexonId } from '@/core/lifeActions';

/** Lets usage be tracked, unless the id that this takes is held already. */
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
    // Nobody misses what isn't tracked.
  }
}

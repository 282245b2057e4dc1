import { currentUser } from '@/backend/user/currentUser';
import { isMinor } from '@/backend/user/isMinor';
import type { Thunk } from '@/core/store/actions';
import { checkGuardian } from './checkGuardian';
import { startTracking } from './startTracking';

/**
 * Starts the usage tracking, unless the viewer is a child. For a child, `checkGuardian` starts it
 * when that is allowed. `checkGuardian` is called for older viewers too, because it also tells the
 * account service their birth year if the service lacks it.
 */
export const startByAge = (): Thunk<void> => (dispatch, getState) => {
  const user = currentUser(getState());
  const { vexonId } = getState().life;
  if (user?.birthYear) void checkGuardian(user, dispatch, vexonId);
  if (user && !isMinor(user, true)) void startTracking(user, dispatch, vexonId);
};

import { currentUser } from '@/backend/user/currentUser';
import { isMinor } from '@/backend/user/isMinor';
import type { Thunk } from '@/core/store/actions';
import { checkGuardian } from './checkGuardian';
import { startTracking } from './startTracking';

/**
 * Starts what needs the viewer's birth year: reads whether a guardian has approved a child, and
 * allows usage tracking of others.
 */
export const startByAge = (): Thunk<void> => (dispatch, getState) => {
  const user = currentUser(getState());
  const { vexonId } = getState().life;
  if (user?.birthYear) void checkGuardian(user, dispatch, vexonId);
  if (user && !isMinor(user, true)) void startTracking(user, dispatch, vexonId);
};

import { currentUser } from '@/backend/user/currentUser';
import {
  requestAchievementsList,
  requestUserAchivements,
  submitUnlockAchievement,
} from '@/backend/accounts/profileClient';
import type { UserRecord } from '@/backend/user/userRecord';
import type { Dispatch, Thunk } from '@/core/store/actions';

/** No rule is known yet that an event could meet. */
export const checkForAchievements =
  (_context: object, _event: string): Thunk<Promise<null>> =>
  async () =>
    null;

export const unlockRewards =
  (code: number): Thunk =>
  async (_dispatch, getState) => {
    const user = currentUser(getState());
    if (user) await submitUnlockAchievement({ code }, user);
  };

export async function getAchievementsListSync(
  _dispatch: Dispatch,
  user: UserRecord,
): Promise<void> {
  await requestAchievementsList(user).catch(() => null);
}

export const getUserAchievements = (): Thunk => async (_dispatch, getState) => {
  const user = currentUser(getState());
  if (user) await requestUserAchivements(user).catch(() => null);
};

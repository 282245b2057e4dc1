import type { UserRecord } from '@/backend/user/userRecord';
import type { Thunk } from '@/core/store/actions';

/** The friends come with the profile as yet, and need no call of their own. */
export const getFriends =
  (_user: UserRecord, _force = false, _keepTimer = false): Thunk<Promise<null>> =>
  async () =>
    null;

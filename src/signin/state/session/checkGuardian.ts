import { checkGuardianApproval } from '@/backend/accounts/accountClient';
import { setGuardianStatus, updateGuardianState } from '@/backend/user/userEvents';
import type { UserRecord } from '@/backend/user/userRecord';
import { createTries } from '@/core/life/tries';
import type { Dispatch } from '@/core/store/actions';
import { globalStore } from '@/core/store/globalStore';
import { startTracking } from './startTracking';
import { lacksBirthYear, tellBirthYear } from './tellBirthYear';

const isHere = ({ userId }: UserRecord) => globalStore.getState().user.currentUserId === userId;

/** Without an answer, a child would be kept out the whole evening. */
async function askForApproval(user: UserRecord) {
  const tries = createTries();
  for (;;) {
    const status = await checkGuardianApproval(user).catch(() => null);
    if (status || !isHere(user)) return status;
    await tries.rest();
  }
}

const DECIDED = ['approved', 'needed', 'pending'];

/**
 * Reads whether a guardian has approved a child. The account service must know the birth year
 * first.
 */
export async function checkGuardian(
  user: UserRecord,
  dispatch: Dispatch,
  vexonId: string | false,
): Promise<void> {
  const { userId } = user;
  const stored = () => globalStore.getState().user.users[userId]?.guardianStatus;
  const before = stored();
  const status = await askForApproval(user);
  // Somebody else may be signed in by now, and the year would be sent with their token.
  if (!status || !isHere(user)) return;
  // What has changed during the call is newer, such as the end of a yes after new terms.
  if (stored() !== before) return;

  if (lacksBirthYear(status.state)) {
    const state = await tellBirthYear(user);
    if (state === 'approved') void startTracking(user, dispatch, vexonId);
    dispatch(updateGuardianState({ userId, state }));
  }
  if (DECIDED.includes(status.state)) {
    if (status.state === 'approved') void startTracking(user, dispatch);
    dispatch(setGuardianStatus({ userId, status }));
  }
}

import { checkGuardianApproval } from '@/backend/accounts/accountClient';
import { currentUser } from '@/backend/user/currentUser';
import { setGuardianStatus, updateGuardianState } from '@/backend/user/userEvents';
import type { UserRecord } from '@/backend/user/userRecord';
import { createDuty } from '@/core/life/tries';
import type { Dispatch, Thunk } from '@/core/store/actions';
import { globalStore } from '@/core/store/globalStore';
import { startTracking } from './startTracking';
import { lacksBirthYear, tellBirthYear } from './tellBirthYear';

/** Whose answer is missing. Without it, a child would be kept out the whole evening. */
let owedTo: string | undefined;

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
  const status = await checkGuardianApproval(user).catch(() => undefined);
  owedTo = status ? undefined : userId;
  // Somebody else may be signed in by now, and the year would be sent with their token.
  if (!status || globalStore.getState().user.currentUserId !== userId) return;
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

const owedApproval = createDuty(async () => {
  const { dispatch, getState } = globalStore;
  const user = currentUser(getState());
  if (user && user.userId === owedTo) await checkGuardian(user, dispatch, getState().life.vexonId);
  return !user || user.userId !== owedTo;
});

/** Called whenever the services seem to be within reach: asks again if there was no answer. */
export const readOwedApproval = (): Thunk => owedApproval.run;

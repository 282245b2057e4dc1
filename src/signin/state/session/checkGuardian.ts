import { checkGuardianApproval } from '@/backend/accounts/accountClient';
import { currentUser } from '@/backend/user/currentUser';
import { isChild } from '@/backend/user/isMinor';
import { setGuardianStatus, updateGuardianState } from '@/backend/user/userEvents';
import type { GuardianStatus, UserRecord } from '@/backend/user/userRecord';
import { createDuty } from '@/core/life/tries';
import type { Dispatch, Thunk } from '@/core/store/actions';
import { globalStore } from '@/core/store/globalStore';
import { startTracking } from './startTracking';
import { lacksBirthYear, tellBirthYear } from './tellBirthYear';

/**
 * The viewer for whom a guardian's approval couldn't be read. `readOwedApproval` tries again.
 * Meanwhile, an approved child may be treated as one without approval.
 */
let owedTo: string | undefined;

/**
 * Whether a guardian has approved this child, or a child of this age needs no approval. Then the
 * child's usage tracking may begin. The service says "not-needed" of adults too, but `startByAge`
 * begins their tracking.
 */
const isYes = (state: GuardianStatus['state'], user: UserRecord) =>
  state === 'approved' || (state === 'not-needed' && isChild(user.birthYear));

/**
 * Reads whether a guardian has approved a child. If the account service doesn't know the child's
 * birth year yet, this sends it.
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
  // If somebody else has signed in meanwhile, stop. Below, their token would be sent with this
  // viewer's birth year.
  if (!status || globalStore.getState().user.currentUserId !== userId) return;
  // If the stored status has changed during the call, it is newer than the answer. For example, a
  // child who accepts new terms needs a new approval.
  if (stored() !== before) return;

  if (lacksBirthYear(status.state)) {
    const state = await tellBirthYear(user);
    if (isYes(state, user)) void startTracking(user, dispatch, vexonId);
    dispatch(updateGuardianState({ userId, state }));
    return;
  }
  const isAllowed = isYes(status.state, user);
  if (isAllowed) void startTracking(user, dispatch);
  if (isAllowed || status.state === 'needed' || status.state === 'pending') {
    dispatch(setGuardianStatus({ userId, status }));
  }
}

const owedApproval = createDuty(async () => {
  const { dispatch, getState } = globalStore;
  const user = currentUser(getState());
  if (user && user.userId === owedTo) await checkGuardian(user, dispatch, getState().life.vexonId);
  return !user || user.userId !== owedTo;
});

/**
 * Asks again whether a guardian has approved the child, if the last call has failed. Called
 * whenever the services seem to be within reach.
 */
export const readOwedApproval = (): Thunk => owedApproval.run;

import type { Thunk } from '@/core/store/actions';
import { votePipeReset } from '../voteActions';

/**
 * Drops whatever the signed-in user's device has not sent yet.
 * @public For the settings.
 */
export const resetVotePipe = (): Thunk => async (dispatch, getState) => {
  const userId = getState().user.currentUserId;
  if (userId) dispatch(votePipeReset({ userId }));
};

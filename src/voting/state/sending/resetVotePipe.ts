import type { Thunk } from '@/core/store/actions';
import { RESET_VOTE_PIPE } from '../voteActions';

/** Drops whatever the signed-in user's device has not sent yet. */
export const resetVotePipe = (): Thunk => async (dispatch, getState) => {
  dispatch({ type: RESET_VOTE_PIPE, data: { userId: getState().user.currentUserId } });
};

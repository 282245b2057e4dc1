import type { Thunk } from '@/core/store/actions';
import { songsOnAir } from './songsOnAir';
import { getUserVotesSuccess, type ReceivedVote } from './voteActions';

/** Takes what a login tells of the viewer's votes. It lists only those of the current competition. */
export const takeLoginVotes =
  (userId: string, votes?: ReceivedVote[]): Thunk<void> =>
  (dispatch, getState) => {
    const { competitionNr } = getState().app.state.current;
    const hero = votes && [];
    dispatch(getUserVotesSuccess(userId, votes, hero, competitionNr, songsOnAir(getState())));
  };

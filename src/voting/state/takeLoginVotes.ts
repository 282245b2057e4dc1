import type { Thunk } from '@/core/store/actions';
import { songsOnAir } from './voteCompetition';
import { getUserVotesSuccess, type ReceivedVote } from './voteActions';

/**
 * Stores the viewer's votes from the answer to a login. Until the app knows the current
 * competition, they replace no stored votes.
 */
export const takeLoginVotes =
  (userId: string, votes?: ReceivedVote[]): Thunk<void> =>
  (dispatch, getState) => {
    const { competitionNr: cid } = getState().app.state.current;
    const songs = getState().life.isStateRead ? songsOnAir(getState()) : [];
    dispatch(getUserVotesSuccess(userId, votes, votes ? [] : undefined, cid, songs));
  };

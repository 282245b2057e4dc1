import type { Thunk } from '@/core/store/actions';
import { songsOnAir } from './voteCompetition';
import { getUserVotesSuccess, type ReceivedVote } from './voteActions';

/**
 * Stores the viewer's votes from the answer to a login, which has only those of the current
 * competition. Until the app knows which one that is, no older votes are removed.
 */
export const takeLoginVotes =
  (userId: string, votes?: ReceivedVote[]): Thunk<void> =>
  (dispatch, getState) => {
    const { competitionNr: cid } = getState().app.state.current;
    const songs = getState().life.isStateRead ? songsOnAir(getState()) : [];
    dispatch(getUserVotesSuccess(userId, votes, votes ? [] : undefined, cid, songs));
  };

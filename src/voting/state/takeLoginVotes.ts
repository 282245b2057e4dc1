import type { Thunk } from '@/core/store/actions';
import { songsOnAir } from './voteCompetition';
import { getUserVotesSuccess, type ReceivedVote } from './voteActions';

/**
 * Takes what a login tells of the viewer's votes. It lists only those of the current competition, which
 * the app may not know yet. Then those of the last one stay.
 */
export const takeLoginVotes =
  (userId: string, votes?: ReceivedVote[]): Thunk<void> =>
  (dispatch, getState) => {
    const { competitionNr: cid } = getState().app.state.current;
    const songs = getState().life.isStateRead ? songsOnAir(getState()) : [];
    dispatch(getUserVotesSuccess(userId, votes, votes ? [] : undefined, cid, songs));
  };

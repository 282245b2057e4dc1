import type { Thunk } from '@/core/store/actions';
import { screenReader } from '@/device/screen/screenReader';
import { userVotesForEntry } from '../state/selectors';
import { registerVote } from '../state/voteActions';
import { spokenVotes } from './spokenVotes';

/** Counts a heart for the current round, if the viewer who filled the ring is still signed in. */
export const giveHeart =
  (entryId: number, userId: string | null): Thunk<void> =>
  (dispatch, getState) => {
    const { user, app } = getState();
    const { competitionNr, round } = app.state.current;
    if (!userId || user.currentUserId !== userId) return;
    dispatch(registerVote(entryId, userId, competitionNr, round ?? 1, 'v'));
  };

/** Lets the screen reader say how many hearts the viewer has given an artist. */
export const sayVotes =
  (entryId: number, artist: string): Thunk<void> =>
  (_dispatch, getState) => {
    const { user, votes, app } = getState();
    const given = userVotesForEntry(user.currentUserId, votes.users, entryId);
    screenReader.say(spokenVotes(artist, given, app.state.current.round ?? 1));
  };

import type { Thunk } from '@/core/store/actions';
import { screenReader } from '@/device/screen/screenReader';
import { userVotesForEntry } from '../state/selectors';
import { registerVote } from '../state/voteActions';
import { spokenVotes } from './spokenVotes';

/**
 * Call it when a ring has just become full, because the heart counts for the round of that moment.
 * The returned action is dispatched half a second later.
 */
export const giveHeart =
  (entryId: number): Thunk<Thunk<void>> =>
  (_dispatch, getState) => {
    const { currentUserId: userId } = getState().user;
    const { competitionNr, round = 1 } = getState().app.state.current;
    return (dispatch, getStateNow) => {
      if (!userId || getStateNow().user.currentUserId !== userId) return;
      dispatch(registerVote(entryId, userId, competitionNr, round, 'v'));
    };
  };

export const sayVotes =
  (entryId: number, artist: string): Thunk<void> =>
  (_dispatch, getState) => {
    const { user, votes, app } = getState();
    const given = userVotesForEntry(user.currentUserId, votes.users, entryId);
    screenReader.say(spokenVotes(artist, given, app.state.current.round ?? 1));
  };

/*
 * Turns a full ring into a registered vote, and tells a screen reader how many hearts a song has.
 * `giveHeart` has two stages: the first remembers user, competition and round, and the second
 * registers the vote with them.
 */
import { MOST_HEARTS } from '@/core/contest/rules';
import type { Thunk } from '@/core/store/actions';
import { textsOf } from '@/core/texts/texts';
import { screenReader } from '@/device/screen/screenReader';
import { heartStatus } from './heartStatus';
import { userVotesForEntry } from '../state/selectors';
import { registerVote } from '../state/voteActions';
import { spokenVotes } from './spokenVotes';

const t = textsOf('vote.spoken');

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
      // Nobody signed in, or another user by now, means no vote: it must not land on somebody
      // else's account.
      if (!userId || getStateNow().user.currentUserId !== userId) return;
      dispatch(registerVote(entryId, userId, competitionNr, round, 'v'));
    };
  };

export const sayVotes =
  (entryId: number, artist: string): Thunk<void> =>
  (_dispatch, getState) => {
    const state = getState();
    const { round = 1 } = state.app.state.current;
    const given = userVotesForEntry(state.user.currentUserId, state.votes.users, entryId);
    // No votes in this round counts as 0, which leaves all of `MOST_HEARTS`. What is left is only
    // spoken while the heart is open.
    const left = MOST_HEARTS - (given[round] ?? 0);
    const said = spokenVotes(artist, given, round);
    const canVote = heartStatus(state, entryId) === 'open';
    screenReader.say(canVote ? `${said}, ${t('left', '{{left}} kvar', { left })}` : said);
  };

import { currentUser } from '@/backend/user/currentUser';
import { heartsCloseIn, isLastMinute } from '@/core/contest/heartsCloseIn';
import type { AppStore } from '@/core/store/globalStore';
import { checkForAchievements } from '@/rewards/state/achievements';
import { areLate } from '@/voting/state/sending/lateVotes';
import { sendVotes } from '@/voting/state/sending/sendVotes';
import { voteTries } from '@/voting/state/sending/voteTries';
import { fillVotePipe } from '@/voting/state/voteActions';

/**
 * A heart must arrive before its vote ends, even if the service often fails. So for a minute after
 * a heart or a change of the contest, waiting hearts are sent again after a short pause. In the
 * last minute before hearts close, and in the minute after that, in which the service still takes
 * them, the pause is very short.
 */
const URGENT = 60_000;
const SHORT_REST = 15_000;
const LAST_REST = 5000;

/**
 * In the last seconds before hearts close, new ones don't wait for the phone's slot. Those that
 * wait already are sent in the first half of this time, by each phone at its own second.
 */
const LAST_SECONDS = 10_000;

/** Decides when the viewer's hearts are sent. `slot` is the phone's own second in each ten. */
export function createHeartTurns({ dispatch, getState }: AppStore, slot: number) {
  const lastCall = LAST_SECONDS - (slot % 5) * 1000;
  let urgentUntil = 0;

  const waitingIn = (place: 'voteQueue' | 'votePipe') =>
    getState().votes[place][currentUser(getState())?.userId ?? ''] ?? [];

  /** The longest pause after a failure. */
  function longestRest(): number {
    if (isLastMinute(getState())) return LAST_REST;
    if (Date.now() >= urgentUntil) return Infinity;
    return areLate(getState(), waitingIn('votePipe')) ? LAST_REST : SHORT_REST;
  }

  return {
    /** Call it after a new heart or a change of the contest. */
    hurry: () => void (urgentUntil = Date.now() + URGENT),
    /** Whether a new heart can't wait for its slot. */
    areLast: () => heartsCloseIn(getState()) <= LAST_SECONDS,
    areDue: (second: number) => second === slot || heartsCloseIn(getState()) <= lastCall,

    /** Moves hearts from the queue into the pipe. Returns whether there were any. */
    move(): boolean {
      const user = currentUser(getState());
      if (!user || !waitingIn('voteQueue').length) return false;
      dispatch(fillVotePipe(user.userId));
      return true;
    },

    /** Sends what is in the pipe. */
    send(rest = longestRest()) {
      const votes = waitingIn('votePipe');
      if (!votes.length) return;
      if (!voteTries.isResting(rest)) void dispatch(sendVotes());
      const cid = getState().app.state.current.competitionNr ?? -1;
      if (cid !== -1) void dispatch(checkForAchievements({ votes, cid }, 'vote'));
    },
  };
}

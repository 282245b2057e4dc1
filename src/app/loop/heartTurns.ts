import { currentUser } from '@/backend/user/currentUser';
import { heartsCloseIn, isLastMinute } from '@/core/contest/heartsCloseIn';
import type { AppStore } from '@/core/store/globalStore';
import { checkForAchievements } from '@/rewards/state/achievements';
import { areLate } from '@/voting/state/sending/lateVotes';
import { sendVotes } from '@/voting/state/sending/sendVotes';
import { voteTries } from '@/voting/state/sending/voteTries';
import { fillVotePipe } from '@/voting/state/voteActions';

/**
 * After a failure, the app pauses before it sends hearts again. These limits cut the pause short
 * when hearts are urgent. `SHORT_REST` holds for a minute (`URGENT`) after a new heart or a change
 * of what is on stage. `LAST_REST` holds in the last minute before hearts close, and in the minute
 * after that, in which the service still takes them.
 */
const URGENT = 60_000;
const SHORT_REST = 15_000;
const LAST_REST = 5000;

/**
 * In the last seconds before hearts close, a new heart is sent at once. Hearts that are waiting
 * already are sent in the first half of this time, by each phone at its own second.
 */
const LAST_SECONDS = 10_000;

/**
 * Decides when the viewer's hearts are sent: usually once in ten seconds. `slot` is the second at
 * which this phone sends them, from 0 to 9, so that not all phones send at the same time.
 */
export function createHeartTurns({ dispatch, getState }: AppStore, slot: number) {
  const lastCall = LAST_SECONDS - (slot % 5) * 1000;
  let urgentUntil = 0;

  const waitingIn = (place: 'voteQueue' | 'votePipe') =>
    getState().votes[place][currentUser(getState())?.userId ?? ''] ?? [];

  /** After a failure, the app pauses at most this long. `Infinity` leaves the pause as it is. */
  function longestRest(): number {
    if (isLastMinute(getState())) return LAST_REST;
    if (Date.now() >= urgentUntil) return Infinity;
    return areLate(getState(), waitingIn('votePipe')) ? LAST_REST : SHORT_REST;
  }

  return {
    /** Keeps the pauses after failures short for a minute. */
    hurry: () => void (urgentUntil = Date.now() + URGENT),
    /** Whether the voting closes so soon that a new heart must be sent at once. */
    areLast: () => heartsCloseIn(getState()) <= LAST_SECONDS,
    areDue: (second: number) => second === slot || heartsCloseIn(getState()) <= lastCall,

    /** Moves hearts from the queue into the pipe. Returns whether there were any. */
    move(): boolean {
      const user = currentUser(getState());
      if (!user || !waitingIn('voteQueue').length) return false;
      dispatch(fillVotePipe(user.userId));
      return true;
    },

    /**
     * After a failure, this sends nothing until the pause is over, or has lasted for `rest`
     * milliseconds.
     */
    send(rest = longestRest()) {
      const votes = waitingIn('votePipe');
      if (!votes.length) return;
      if (!voteTries.isResting(rest)) void dispatch(sendVotes());
      const cid = getState().app.state.current.competitionNr ?? -1;
      if (cid !== -1) void dispatch(checkForAchievements({ votes, cid }, 'vote'));
    },
  };
}

import type { RootState } from '@/core/store/RootState';
import type { VoteRecord } from '../voteActions';
import { isLastMinute } from '@/core/contest/heartsCloseIn';
import { areLate } from './lateVotes';

interface Call {
  votes: VoteRecord[];
  at: number;
  isUrgent: boolean;
}

/**
 * The calls that have no answer yet, by viewer. They aren't stored: after a restart no answer to
 * them can come, and they would still hold votes back.
 */
const out = new Map<string, Call[]>();

const MOST_CALLS = 2;

/**
 * If a call has had no answer for this many milliseconds, it may be lost. Urgent votes are then
 * sent again.
 */
export const SILENCE = 8000;

/**
 * Whether votes can't wait: the voting closes soon or has just closed, or the app is in the
 * background.
 */
const isUrgent = (state: RootState, votes: VoteRecord[]) =>
  isLastMinute(state) || areLate(state, votes) || !state.life.runLife;

/** Notes that a call is sent. Returns a function to be called at its end. */
export function noteCall(state: RootState, userId: string, votes: VoteRecord[]): () => void {
  const call = { votes, at: Date.now(), isUrgent: isUrgent(state, votes) };
  out.set(userId, [...callsOf(userId), call]);
  return () => {
    out.set(
      userId,
      callsOf(userId).filter((one) => one !== call),
    );
  };
}

const callsOf = (userId: string) => out.get(userId) ?? [];

export const isCallOut = (userId: string): boolean => callsOf(userId).length > 0;

/**
 * Whether these votes may be sent now. Usually the app waits for the answer to one call before the
 * next. If votes are urgent, a second call may follow: at once with new votes, or after `SILENCE`
 * with the same ones. No heart counts twice, because each call has the total for a song, and not
 * the new hearts.
 */
export function maySend(state: RootState, userId: string, votes: VoteRecord[]): boolean {
  const calls = callsOf(userId);
  const [first] = calls;
  if (!first) return true;
  if (calls.length >= MOST_CALLS || !(first.isUrgent || isUrgent(state, votes))) return false;
  return Date.now() - first.at >= SILENCE || votes.some((vote) => !first.votes.includes(vote));
}

import type { VoteRecord } from '../voteActions';
import { isSameVote } from '../voteLists';

/** The last time that the service has refused a vote for a reason that the app doesn't know. */
interface Refusal {
  at: number;
  isAlone: boolean;
  /** Whether the service has accepted other votes since. By now it may accept this one too. */
  isPassed: boolean;
  /**
   * Whether this vote was refused again although the service had accepted others. So the vote
   * itself is the reason.
   */
  isOwnFault: boolean;
}

const refusals = new WeakMap<VoteRecord, Refusal>();

/**
 * How long a vote rests that was the reason itself. Nobody knows whether the service will ever
 * accept it.
 */
const LONG_REST = 30_000;

function isResting({ isAlone, isOwnFault, at }: Refusal, backgroundSince?: number): boolean {
  if (backgroundSince !== undefined) return isAlone && at >= backgroundSince;
  return isOwnFault && Date.now() - at < LONG_REST;
}

/**
 * The votes of the next call. The service refuses a call as a whole, so one vote that it can't take
 * would hold up all others. After a refusal, each song's votes are therefore sent in a call of
 * their own. `backgroundSince` says when the app went to the background: each song has one more try
 * after that, because the vote may be over before the viewer comes back.
 */
export function nextVotes(waiting: VoteRecord[], backgroundSince?: number): VoteRecord[] {
  const others = waiting.filter((vote) => !refusals.has(vote));
  if (others.length) return others;
  const [next] = waiting
    .map((vote) => ({ vote, ...refusals.get(vote)! }))
    .filter((refusal) => !isResting(refusal, backgroundSince))
    .sort((one, other) => Number(one.isAlone) - Number(other.isAlone) || one.at - other.at);
  return next ? waiting.filter((vote) => isSameVote(vote, next.vote)) : [];
}

export function noteRefusal(votes: VoteRecord[]): void {
  const isAlone = votes.every((vote) => isSameVote(vote, votes[0]));
  for (const vote of votes) {
    const isPassed = !!refusals.get(vote)?.isPassed;
    refusals.set(vote, { at: Date.now(), isAlone, isPassed, isOwnFault: isPassed });
  }
}

/**
 * Call it when the service has accepted votes. Those in `waiting` that were refused only together
 * with others may then be sent together again.
 */
export function noteSuccess(votes: VoteRecord[], waiting: VoteRecord[]): void {
  const hasPassed = votes.some((vote) => refusals.get(vote)?.isAlone);
  for (const vote of waiting) {
    const refusal = refusals.get(vote);
    if (hasPassed || !refusal?.isAlone) refusals.delete(vote);
    else refusal.isPassed = true;
  }
}

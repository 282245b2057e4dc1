import type { VoteRecord } from '../voteActions';
import { isSameVote } from '../voteLists';

/** The service's last refusal of a vote that it may still accept. */
interface Refusal {
  at: number;
  /** Whether the refused call had only this vote. */
  isAlone: boolean;
  /** Whether the service has accepted other votes since it first refused this one. */
  isPassed: boolean;
  /** Whether the service has refused this vote again after accepting others. */
  isOwnFault: boolean;
}

const refusals = new WeakMap<VoteRecord, Refusal>();

/**
 * How long a vote waits for its next try if the service refuses it, but accepts others. Perhaps the
 * service will never accept it.
 */
const LONG_REST = 30_000;

function isResting({ isAlone, isOwnFault, at }: Refusal, backgroundSince?: number): boolean {
  if (backgroundSince !== undefined) return isAlone && at >= backgroundSince;
  return isOwnFault && Date.now() - at < LONG_REST;
}

/**
 * The votes of the next call. Votes that aren't in `refusals` go first, all together. After them,
 * each refused vote gets a call of its own: the service refuses a call as a whole, so one vote that
 * it can't take would hold up all others.
 *
 * In the background, `sendVotes` makes no pause after a refusal. It would never end if it sent the
 * same refused vote again and again. So each refused vote gets only one call of its own after
 * `backgroundSince`, the time when `sendVotes` began. In the foreground, `backgroundSince` is
 * `undefined`.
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
 * Call it when the service has accepted `votes`. If one of them had been refused alone before
 * (`isAlone`), the fault was the service's, and is over. So all waiting votes are sent together
 * again. Otherwise, a waiting vote that was refused alone is still sent alone, because the fault
 * may be the vote's.
 */
export function noteSuccess(votes: VoteRecord[], waiting: VoteRecord[]): void {
  const hasPassed = votes.some((vote) => refusals.get(vote)?.isAlone);
  for (const vote of waiting) {
    const refusal = refusals.get(vote);
    if (hasPassed || !refusal?.isAlone) refusals.delete(vote);
    else refusal.isPassed = true;
  }
}

import type { VoteRecord } from '../voteActions';

interface Refusal {
  isAlone: boolean;
  /** Which refusal it was, counted from the first. */
  place: number;
}

/** Votes that the service has refused for a reason that the app doesn't know. */
const refusals = new WeakMap<VoteRecord, Refusal>();
let count = 0;

/**
 * The votes of the next call. The service refuses a call as a whole, so a vote that it can't take
 * would hold up all others: once they were refused, they leave one by one.
 */
export function nextVotes(waiting: VoteRecord[]): VoteRecord[] {
  const others = waiting.filter((vote) => !refusals.has(vote));
  if (others.length || !waiting.length) return others;
  // First those that were refused only together with others, then whichever has rested longest.
  const rank = (vote: VoteRecord) => {
    const { isAlone, place } = refusals.get(vote)!;
    return isAlone ? place : place - count;
  };
  return [waiting.reduce((first, vote) => (rank(vote) < rank(first) ? vote : first))];
}

export function noteRefusal(votes: VoteRecord[]): void {
  const refusal = { isAlone: votes.length === 1, place: ++count };
  votes.forEach((vote) => refusals.set(vote, refusal));
}

/** The others leave together again, except for those that were refused alone: it may be their fault. */
export function noteSuccess(votes: VoteRecord[], waiting: VoteRecord[]): void {
  const hasPassed = votes.some((vote) => refusals.get(vote)?.isAlone);
  for (const vote of waiting) if (hasPassed || !refusals.get(vote)?.isAlone) refusals.delete(vote);
}

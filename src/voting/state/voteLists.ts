import type { VoteRecord } from './voteActions';

/** Two records of the same vote may have different totals. */
export const isSameVote = (one: VoteRecord, other: VoteRecord) =>
  one.entry === other.entry && one.type === other.type && one.round === other.round;

/** The largest total that a list has for a vote. A `votePipe` may have several for one vote. */
export const totalIn = (list: VoteRecord[] = [], vote: VoteRecord): number =>
  Math.max(0, ...list.filter((one) => isSameVote(one, vote)).map((one) => one.vote));

function put(list: VoteRecord[], vote: VoteRecord): VoteRecord[] {
  const isKnown = list.some((one) => isSameVote(one, vote));
  return isKnown ? list.map((one) => (isSameVote(one, vote) ? vote : one)) : [...list, vote];
}

/** Adds votes to a list. Each replaces an older record of the same vote. */
export const replaced = (list: VoteRecord[] = [], votes: VoteRecord[]): VoteRecord[] =>
  votes.reduce(put, list);

/**
 * Like `replaced`, but keeps the larger total. Within a round a total only grows, so the smaller
 * one is out of date.
 */
export const raised = (list: VoteRecord[] = [], votes: VoteRecord[]): VoteRecord[] =>
  votes.reduce((all, vote) => (totalIn(all, vote) >= vote.vote ? all : put(all, vote)), list);

import type { VoteRecord } from './voteActions';

/** Whether two records count the same: a user's votes of one kind for an entry in a round. */
export const isSameVote = (one: VoteRecord, other: VoteRecord) =>
  one.entry === other.entry && one.type === other.type && one.round === other.round;

/** The largest total for the same vote in a list. A `votePipe` may have several. */
export const totalIn = (list: VoteRecord[] = [], vote: VoteRecord): number =>
  Math.max(0, ...list.filter((one) => isSameVote(one, vote)).map((one) => one.vote));

function put(list: VoteRecord[], vote: VoteRecord): VoteRecord[] {
  const isKnown = list.some((one) => isSameVote(one, vote));
  return isKnown ? list.map((one) => (isSameVote(one, vote) ? vote : one)) : [...list, vote];
}

/** Adds votes to a list. Each replaces an older record of the same vote. */
export const replaced = (list: VoteRecord[] = [], votes: VoteRecord[]): VoteRecord[] =>
  votes.reduce(put, list);

/** Like `replaced`, but a total never becomes smaller, because it only grows within a round. */
export const raised = (list: VoteRecord[] = [], votes: VoteRecord[]): VoteRecord[] =>
  votes.reduce((all, vote) => (totalIn(all, vote) >= vote.vote ? all : put(all, vote)), list);

import type { VoteRecord } from './voteActions';

/** Whether two records count the same thing: one user's votes for an entry, of a kind, in a round. */
const isSameVote = (one: VoteRecord, other: VoteRecord) =>
  one.entry === other.entry && one.type === other.type && one.round === other.round;

/** The largest total that a list has for the same vote; a pipe may hold several. */
export const totalIn = (list: VoteRecord[] = [], vote: VoteRecord): number =>
  Math.max(0, ...list.filter((one) => isSameVote(one, vote)).map((one) => one.vote));

function put(list: VoteRecord[], vote: VoteRecord): VoteRecord[] {
  const isKnown = list.some((one) => isSameVote(one, vote));
  return isKnown ? list.map((one) => (isSameVote(one, vote) ? vote : one)) : [...list, vote];
}

/** Each vote takes the place of the one that the list has for it. */
export const replaced = (list: VoteRecord[] = [], votes: VoteRecord[]): VoteRecord[] =>
  votes.reduce(put, list);

/** The same, save that no total gets smaller: within a round it can only have grown. */
export const raised = (list: VoteRecord[] = [], votes: VoteRecord[]): VoteRecord[] =>
  votes.reduce((all, vote) => (totalIn(all, vote) >= vote.vote ? all : put(all, vote)), list);

import type { ReceivedVote, VoteRecord } from '../voteActions';

interface Taken {
  userId: string;
  at: number;
  vote: VoteRecord;
}

/** What the service has taken in this run, the latest total of each vote. */
const taken = new Map<string, Taken>();

export function noteTaken(userId: string, votes: VoteRecord[]): void {
  for (const vote of votes) {
    const { entry, type, round } = vote;
    taken.set([userId, entry, type, round].join(), { userId, at: Date.now(), vote });
  }
}

/** Votes that the answer to a call may not know of, since they were taken after it had left. */
export const takenSince = (userId: string | undefined, time: number): ReceivedVote[] =>
  [...taken.values()]
    .filter((one) => one.userId === userId && one.at >= time)
    .map(({ vote: { entry, vote, type, round } }) => ({ e: entry, v: vote, type, r: round }));

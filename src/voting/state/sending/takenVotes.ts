import type { ReceivedVote, VoteRecord } from '../voteActions';

interface Taken {
  userId: string;
  at: number;
  vote: VoteRecord;
}

/**
 * The hearts that the service has accepted since the app started: the latest total for each song
 * and round.
 */
const taken = new Map<string, Taken>();

export function noteTaken(userId: string, votes: VoteRecord[]): void {
  for (const vote of votes) {
    const { entry, type, round } = vote;
    taken.set([userId, entry, type, round].join(), { userId, at: Date.now(), vote });
  }
}

/**
 * The votes that the service has accepted since `time`. The answer to a login that began at that
 * time may lack them.
 */
export const takenSince = (userId: string | undefined, time: number): ReceivedVote[] =>
  [...taken.values()]
    .filter((one) => one.userId === userId && one.at >= time)
    .map(({ vote: { entry, vote, type, round } }) => ({ e: entry, v: vote, type, r: round }));

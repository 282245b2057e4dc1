import type { VoteRecord } from './slice';

/** A vote as the backend tells of it. */
export interface ReceivedVote {
  /** The entry. */
  e: number;
  /** The running total. */
  v: number;
  type?: string;
  /** The round. */
  r?: number;
}

export interface ReceivedHeroVotes {
  available?: number;
  bought?: number;
}

export const GET_USER_VOTES_SUCCESS = 'getUserVotesSuccess';

/** All votes of a user in a competition, as the backend has them. */
export const getUserVotesSuccess = (
  userId: string,
  votes: ReceivedVote[],
  hero?: ReceivedHeroVotes | [],
  cid?: number,
) => ({ type: GET_USER_VOTES_SUCCESS, data: { userId, votes, hero, cid } });

export const fillVotePipe = (userId: string) => ({ type: 'fillVotePipe', data: userId });

/** The service is done with these votes, whether it took them or not. */
export const sendVotesSuccess = (userId: string, votes: VoteRecord[]) => ({
  type: 'sendVotesSuccess',
  data: { userId, votes },
});

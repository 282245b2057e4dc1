import type { VoteRecord } from './slice';

/** A vote as the services tell of it. */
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

/** Totals of one member of a group: by entry, then by round. The kind of vote may stand beside. */
export type MemberVotes = Record<string, { type?: string; [round: string]: unknown }>;

export const REGISTER_VOTE = 'registerVote';
export const FILL_VOTE_PIPE = 'fillVotePipe';
export const SEND_VOTES_SUCCESS = 'sendVotesSuccess';
export const TOGGLE_SENDING = 'toggleSending';
export const RESET_VOTE_PIPE = 'resetVotePipe';
export const CHECK_VOTES = 'checkVotes';
export const GET_USER_VOTES_SUCCESS = 'getUserVotesSuccess';
export const ADD_FRIENDS_VOTES = 'saveFriendsVotes';
export const REMOVE_FRIENDS_VOTES = 'removeFriendsVotes';
export const ADD_GROUP_VOTES = 'addGroupVotes';
export const UPDATE_USER_HERO = 'updateUserHero';
export const REGISTER_HERO_VOTE = 'registerHeroVote';
export const SET_ENTRY_FETCHED = 'setEntryFetched';

/** The user has given an entry one more heart. */
export const registerVote = (
  entryId: number,
  userId: string,
  cid: number | undefined,
  round: number,
  type: string,
  amount = 0,
) => ({ type: REGISTER_VOTE, data: { entryId, userId, cid, round, type, amount } });

/** Moves what waits in the user's queue to what the next call carries. */
export const fillVotePipe = (userId: string) => ({ type: FILL_VOTE_PIPE, data: { userId } });

/** The service is done with these votes, whether it took them or not; without a list, with all. */
export const sendVotesSuccess = (userId: string, votes?: VoteRecord[]) => ({
  type: SEND_VOTES_SUCCESS,
  data: { userId, votes },
});

export const toggleSending = (sending: boolean) => ({ type: TOGGLE_SENDING, data: { sending } });

/** The service has taken these votes. */
export const checkVotes = (userId: string, votes: VoteRecord[], cid?: number) => ({
  type: CHECK_VOTES,
  data: { userId, votes, cid },
});

/** All votes of a user in a competition, as a login brings them. */
export const getUserVotesSuccess = (
  userId: string,
  votes?: ReceivedVote[],
  hero?: ReceivedHeroVotes | [],
  cid?: number,
) => ({ type: GET_USER_VOTES_SUCCESS, data: { userId, votes, hero, cid } });

export const saveFriendsVotes = (entryId: number, friends: Record<string, ReceivedVote[]>) => ({
  type: ADD_FRIENDS_VOTES,
  data: { entryId, friends },
});

export const removeFriendsVotes = (entryId: number, friends: string[]) => ({
  type: REMOVE_FRIENDS_VOTES,
  data: { entryId, friends },
});

export const addGroupVotes = (data: Record<string, MemberVotes>) => ({
  type: ADD_GROUP_VOTES,
  data,
});

/** A value of -1 leaves what is stored. */
export const updateUserHero = (userId: string, cid: number, available = -1, bought = -1) => ({
  type: UPDATE_USER_HERO,
  data: { userId, cid, available, bought },
});

export const registerHeroVote = (
  entryId: number,
  userId: string,
  cid: number,
  type: string,
  amount = 0,
) => ({ type: REGISTER_HERO_VOTE, data: { entryId, userId, cid, type, amount } });

export const setEntryFetched = (entry: number, ts: number) => ({
  type: SET_ENTRY_FETCHED,
  data: { entry, ts },
});

import * as v from '@/core/shapes';
import { action } from '@/core/store/actions';

/** A user's running total for one entry in one round. */
export interface VoteRecord {
  entry: number;
  vote: number;
  /** "v" for hearts, "h" for hero votes. */
  type: string;
  /** Hero votes have none. */
  round?: number;
}

/** A vote as the services tell of it. */
export type ReceivedVote = v.Infer<typeof receivedVote>;
export const receivedVote = v.object({
  /** The entry. */
  e: v.numeric,
  /** The running total. */
  v: v.numeric,
  type: v.maybe(v.string()),
  /** The round. */
  r: v.maybe(v.numeric),
});

export interface ReceivedHeroVotes {
  available?: number;
  bought?: number;
}

/** Totals of one member of a group: by entry, then by round. The kind of vote may stand beside. */
export type MemberVotes = Record<string, { type?: string; [round: string]: unknown }>;

/** The user has given an entry one more heart. */
export const registerVote = action(
  'registerVote',
  (
    entryId: number,
    userId: string,
    cid: number | undefined,
    round: number,
    type: string,
    amount: number = 0,
  ) => ({ entryId, userId, cid, round, type, amount }),
);

/** Moves what waits in the user's queue to what the next call carries. */
export const fillVotePipe = action('fillVotePipe', (userId: string) => ({ userId }));

/** The service is done with these votes, whether it took them or not; without a list, with all. */
export const sendVotesSuccess = action(
  'sendVotesSuccess',
  (userId: string, votes?: VoteRecord[]) => ({ userId, votes }),
);

export const toggleSending = action('toggleSending', (sending: boolean) => ({ sending }));

export const votePipeReset = action<{ userId: string }>('resetVotePipe');

/** The service has taken these votes. */
export const checkVotes = action(
  'checkVotes',
  (userId: string, votes: VoteRecord[], cid?: number) => ({ userId, votes, cid }),
);

/** All votes of a user in a competition, as a login brings them. */
export const getUserVotesSuccess = action(
  'getUserVotesSuccess',
  (userId: string, votes?: ReceivedVote[], hero?: ReceivedHeroVotes | [], cid?: number) => ({
    userId,
    votes,
    hero,
    cid,
  }),
);

export const saveFriendsVotes = action(
  'saveFriendsVotes',
  (entryId: number, friends: Record<string, ReceivedVote[]>) => ({ entryId, friends }),
);

export const removeFriendsVotes = action(
  'removeFriendsVotes',
  (entryId: number, friends: string[]) => ({ entryId, friends }),
);

export const addGroupVotes = action<Record<string, MemberVotes>>('addGroupVotes');

/** A value of -1 leaves what is stored. */
export const updateUserHero = action(
  'updateUserHero',
  (userId: string, cid: number, available: number = -1, bought: number = -1) => ({
    userId,
    cid,
    available,
    bought,
  }),
);

export const registerHeroVote = action(
  'registerHeroVote',
  (entryId: number, userId: string, cid: number, type: string, amount: number = 0) => ({
    entryId,
    userId,
    cid,
    type,
    amount,
  }),
);

export const setEntryFetched = action('setEntryFetched', (entry: number, ts: number) => ({
  entry,
  ts,
}));

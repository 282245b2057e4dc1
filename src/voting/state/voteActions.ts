import * as v from '@/core/shapes';
import { action } from '@/core/store/actions';

/** A user's total for an entry in one round. */
export interface VoteRecord {
  entry: number;
  vote: number;
  /** "v" for hearts, "h" for hero votes, a second kind that no screen offers today. */
  type: string;
  /** May be missing for hero votes. */
  round?: number;
}

/** A vote as the services send it. */
export type ReceivedVote = v.Infer<typeof receivedVote>;
export const receivedVote = v.object({
  /** The entry. */
  e: v.numeric,
  /** The user's total for the entry in the round `r`. */
  v: v.numeric,
  type: v.maybe(v.string()),
  /** The round. */
  r: v.maybe(v.numeric),
});

export interface ReceivedHeroVotes {
  available?: number;
  bought?: number;
}

/**
 * How many hearts a group member has given, by entry and round. `type`, the kind of vote, may stand
 * among the rounds.
 */
export type MemberVotes = Record<string, { type?: string; [round: string]: unknown }>;

/** Gives an entry one more heart. Only the type "v" counts. Nothing reads `cid` or `amount`. */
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

/** Moves the votes from the user's queue to the pipe, which the next call sends. */
export const fillVotePipe = action('fillVotePipe', (userId: string) => ({ userId }));

/**
 * The service has accepted or refused these votes, so they leave the pipe. Without `votes`, the
 * whole pipe is emptied.
 */
export const sendVotesSuccess = action(
  'sendVotesSuccess',
  (userId: string, votes?: VoteRecord[]) => ({ userId, votes }),
);

/**
 * @public Stores whether votes are being sent. Nothing uses this today. The value is kept on the
 * device, so after a crash it would still be true. Whoever uses it must reset it when the app
 * starts.
 */
export const toggleSending = action('toggleSending', (sending: boolean) => ({ sending }));

export const votePipeReset = action<{ userId: string }>('resetVotePipe');

/** Stores votes that the service has accepted. `sendVotesSuccess` removes them from the pipe. */
export const checkVotes = action(
  'checkVotes',
  (userId: string, votes: VoteRecord[], cid?: number) => ({ userId, votes, cid }),
);

/** The service will never count these votes. */
export const votesRefused = action('votesRefused', (userId: string, votes: VoteRecord[]) => ({
  userId,
  votes,
}));

/**
 * A user's votes from a login. They replace the accepted votes for `songs`, the songs of the
 * current competition, because the service may have annulled some. Without `votes`, the accepted
 * votes stay.
 */
export const getUserVotesSuccess = action(
  'getUserVotesSuccess',
  (
    userId: string,
    votes?: ReceivedVote[],
    hero?: ReceivedHeroVotes | [],
    cid?: number,
    songs: number[] = [],
  ) => ({ userId, votes, hero, cid, songs }),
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

/** -1 leaves the stored number. */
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

/**
 * @public Notes when the friends' votes for an entry were fetched. Not used today, because the
 * timer `friendVotes` says when to fetch them again.
 */
export const setEntryFetched = action('setEntryFetched', (entry: number, ts: number) => ({
  entry,
  ts,
}));

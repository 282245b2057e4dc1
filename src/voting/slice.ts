import { CLEAN_UP } from '@/core/actions';
import { reducerOf } from '@/core/reducerOf';
import type { getUserVotesSuccess, sendVotesSuccess } from './voteActions';

/** A user's running total for one entry in one round. */
export interface VoteRecord {
  entry: number;
  vote: number;
  type: string;
  round: number;
}

/** A user's hero votes in one competition: how many are left, how many were bought. */
export interface HeroPot {
  cid?: number;
  available: number;
  bought: number;
}

export interface VotesState {
  users: Record<string, VoteRecord[]>;
  usersHero: Record<string, HeroPot[]>;
  voteQueue: Record<string, VoteRecord[]>;
  votePipe: Record<string, VoteRecord[]>;
  sending: boolean;
  entriesFetched: unknown[];
}

const initial: VotesState = {
  users: {},
  usersHero: {},
  voteQueue: {},
  votePipe: {},
  sending: false,
  entriesFetched: [],
};

type UserVotes = ReturnType<typeof getUserVotesSuccess>['data'];

function takeVotes(state: VotesState, { userId, votes, hero, cid }: UserVotes): VotesState {
  const list = (votes ?? []).map(({ e, v, type = 'v', r = 1 }) => ({
    entry: e,
    vote: v,
    type,
    round: r,
  }));
  const taken = { ...state, users: { ...state.users, [userId]: list } };
  if (!hero) return taken;
  const { available = 0, bought = 0 } = Array.isArray(hero) ? {} : hero;
  const others = (state.usersHero?.[userId] ?? []).filter((pot) => pot.cid !== cid);
  const pots = [...others, { cid, available, bought }];
  return { ...taken, usersHero: { ...state.usersHero, [userId]: pots } };
}

/** Moves what waits in the queue to what is being sent. */
function fillPipe(state: VotesState, userId: string): VotesState {
  const { voteQueue, votePipe } = state;
  const pipe = [...(votePipe[userId] ?? []), ...(voteQueue[userId] ?? [])];
  return {
    ...state,
    votePipe: { ...votePipe, [userId]: pipe },
    voteQueue: { ...voteQueue, [userId]: [] },
  };
}

export const votesReducer = reducerOf(initial, {
  fillVotePipe: fillPipe,
  // Only what the sent pipe held leaves it: votes may have joined while it was on its way.
  sendVotesSuccess: (state, { userId, votes }: ReturnType<typeof sendVotesSuccess>['data']) => ({
    ...state,
    votePipe: {
      ...state.votePipe,
      [userId]: (state.votePipe[userId] ?? []).filter((vote) => !votes.includes(vote)),
    },
  }),
  getUserVotesSuccess: takeVotes,
  // What waits to be sent stays: a vote must not be lost to a login.
  [CLEAN_UP]: (state) => ({ ...state, users: {} }),
});

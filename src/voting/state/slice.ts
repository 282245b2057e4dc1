import { MOST_HEARTS } from '@/core/contest/rules';
import * as v from '@/core/shapes';
import { CLEAN_UP, type DataOf } from '@/core/store/actions';
import { reducerOf } from '@/core/store/reducerOf';
import { integer } from '@/core/values/numbers';
import * as actions from './voteActions';
import type { VoteRecord } from './voteActions';
import { raised, replaced, totalIn } from './voteLists';

/** Hero votes are a second kind of vote beside hearts. No screen offers them today. */
export interface HeroPot {
  cid?: number;
  available: number;
  bought: number;
}

type VoteLists = Record<string, VoteRecord[]>;

export interface VotesState {
  users: VoteLists;
  /**
   * The totals that the service has accepted from this device's viewers. They show again if it
   * refuses newer votes. A login brings only those of the current competition, so the others are
   * kept here.
   */
  accepted: VoteLists;
  usersHero: Record<string, HeroPot[]>;
  /** New votes, until the main loop moves them to `votePipe`. */
  voteQueue: VoteLists;
  /**
   * The votes for the next calls, older ones first. They stay here until the service has accepted
   * or refused them.
   */
  votePipe: VoteLists;
  /**
   * Nothing reads this field or `entriesFetched` today. They stay for the actions `toggleSending`
   * and `setEntryFetched`, which later screens may use.
   */
  sending: boolean;
  entriesFetched: [] | Record<string, { ts: number }>;
}

const initial: VotesState = {
  users: {},
  accepted: {},
  usersHero: {},
  voteQueue: {},
  votePipe: {},
  sending: false,
  entriesFetched: [],
};

const storedLists = v.tableOf(v.listOf(v.object({ entry: v.numberOrText, vote: v.numberOrText })));
/** A stored vote that can't be read is dropped alone, so that the others are still sent. */
const stored = v.object({
  users: storedLists,
  accepted: storedLists,
  voteQueue: storedLists,
  votePipe: storedLists,
  usersHero: v.tableOf(v.listOf(v.object({}))),
  entriesFetched: v.unknown(),
});

const withList = (lists: VoteLists, userId: string, list: VoteRecord[]) => ({
  ...lists,
  [userId]: list,
});

const expanded = ({ e, v, type, r }: actions.ReceivedVote): VoteRecord => ({
  entry: e,
  vote: v,
  type: type || 'v',
  round: r || 1,
});

/**
 * Adds one heart to the largest total that is known, because a login may have brought an older
 * total. If that total is `MOST_HEARTS` already, the new heart is dropped: with one too many, the
 * service would refuse the whole call.
 */
function addHeart(state: VotesState, data: DataOf<typeof actions.registerVote>): VotesState {
  const { userId, entryId: entry, type, round } = data;
  if (type !== 'v') return state;
  const { users, voteQueue, votePipe } = state;
  const before = { entry, vote: 0, type, round };
  const totals = [users, voteQueue, votePipe].map((lists) => totalIn(lists[userId], before));
  const total = Math.max(...totals);
  if (total >= MOST_HEARTS) return state;
  const vote = { ...before, vote: total + 1 };
  return {
    ...state,
    users: withList(users, userId, replaced(users[userId], [vote])),
    voteQueue: withList(voteQueue, userId, replaced(voteQueue[userId], [vote])),
  };
}

function fillPipe(state: VotesState, { userId }: DataOf<typeof actions.fillVotePipe>): VotesState {
  const { voteQueue, votePipe } = state;
  const pipe = [...(votePipe[userId] ?? []), ...(voteQueue[userId] ?? [])];
  return {
    ...state,
    votePipe: withList(votePipe, userId, pipe),
    voteQueue: withList(voteQueue, userId, []),
  };
}

function emptyPipe(state: VotesState, data: DataOf<typeof actions.sendVotesSuccess>): VotesState {
  const { userId, votes } = data;
  const pipe = state.votePipe[userId] ?? [];
  const left = votes ? pipe.filter((vote) => !votes.includes(vote)) : [];
  return { ...state, votePipe: withList(state.votePipe, userId, left), sending: false };
}

function resetPipe(state: VotesState, userId: string): VotesState {
  const emptied = (lists: VoteLists) => (lists[userId] ? withList(lists, userId, []) : lists);
  return { ...state, votePipe: emptied(state.votePipe), voteQueue: emptied(state.voteQueue) };
}

function withPot(state: VotesState, userId: string, pot: HeroPot): VotesState {
  const pots = state.usersHero?.[userId] ?? [];
  const isKnown = pots.some(({ cid }) => cid === pot.cid);
  const list = isKnown ? pots.map((one) => (one.cid === pot.cid ? pot : one)) : [...pots, pot];
  return { ...state, usersHero: { ...state.usersHero, [userId]: list } };
}

const potOf = (state: VotesState, userId: string, cid: number) =>
  state.usersHero?.[userId]?.find((pot) => pot.cid === cid);

/** Votes that still wait on this device are newer than those from the login, and stay. */
function takeOwn(state: VotesState, data: DataOf<typeof actions.getUserVotesSuccess>): VotesState {
  const { userId, votes, hero, cid, songs } = data;
  const waiting = [...(state.votePipe[userId] ?? []), ...(state.voteQueue[userId] ?? [])];
  const accepted = state.accepted[userId] ?? [];
  const others = votes ? accepted.filter(({ entry }) => !songs.includes(entry)) : accepted;
  const known = raised(votes ? raised([], votes.map(expanded)) : state.users[userId], others);
  const taken = {
    ...state,
    users: withList(state.users, userId, raised(known, waiting)),
    accepted: votes ? withList(state.accepted, userId, known) : state.accepted,
  };
  if (!hero) return taken;
  const { available = 0, bought = 0 } = Array.isArray(hero) ? {} : hero;
  return withPot(taken, userId, { cid, available, bought });
}

/**
 * Undoes votes that the service has refused: the viewer sees again the totals that the service has.
 */
function takeBack(state: VotesState, data: DataOf<typeof actions.votesRefused>): VotesState {
  const { userId, votes } = data;
  const counted = votes.map((vote) => ({ ...vote, vote: totalIn(state.accepted[userId], vote) }));
  const list = replaced(state.users[userId], counted).filter(({ vote }) => vote > 0);
  return { ...state, users: withList(state.users, userId, list) };
}

function takeFriends(
  state: VotesState,
  { friends }: DataOf<typeof actions.saveFriendsVotes>,
): VotesState {
  const lists = Object.entries(friends).map(([userId, votes]) => [
    userId,
    replaced(state.users[userId], votes.map(expanded)),
  ]);
  return { ...state, users: { ...state.users, ...Object.fromEntries(lists) } };
}

function dropFriends(
  state: VotesState,
  data: DataOf<typeof actions.removeFriendsVotes>,
): VotesState {
  const { entryId, friends } = data;
  const lists = friends
    .filter((userId) => state.users[userId])
    .map((userId) => [userId, state.users[userId].filter(({ entry }) => entry !== entryId)]);
  return { ...state, users: { ...state.users, ...Object.fromEntries(lists) } };
}

const memberVotes = (songs: actions.MemberVotes): VoteRecord[] =>
  Object.entries(songs).flatMap(([entry, { type = 'v', ...rounds }]) =>
    Object.entries(rounds).map(([round, vote]) => ({
      entry: Number(entry),
      vote: Number(vote),
      type,
      round: integer(round) || 1,
    })),
  );

/**
 * No total gets smaller: the viewer is a member too, and may have voted since the service counted.
 */
function takeGroup(state: VotesState, members: DataOf<typeof actions.addGroupVotes>): VotesState {
  const lists = Object.entries(members).map(([userId, songs]) => [
    userId,
    raised(state.users[userId], memberVotes(songs)),
  ]);
  return { ...state, users: { ...state.users, ...Object.fromEntries(lists) } };
}

function updateHero(state: VotesState, data: DataOf<typeof actions.updateUserHero>): VotesState {
  const { userId, cid, ...given } = data;
  const { available = 0, bought = 0 } = potOf(state, userId, cid) ?? {};
  return withPot(state, userId, {
    cid,
    available: given.available > -1 ? given.available : available,
    bought: given.bought > -1 ? given.bought : bought,
  });
}

function addHero(state: VotesState, data: DataOf<typeof actions.registerHeroVote>): VotesState {
  const { entryId: entry, userId, cid, type, amount } = data;
  if (type !== 'h') return state;
  const list = state.users[userId] ?? [];
  const known = list.find((vote) => vote.entry === entry && vote.type === 'h');
  const vote = known ? { ...known, vote: known.vote + amount } : { entry, vote: amount, type };
  const votes = known ? list.map((one) => (one === known ? vote : one)) : [...list, vote];
  const voted = { ...state, users: withList(state.users, userId, votes) };
  const pot = potOf(state, userId, cid);
  return pot ? withPot(voted, userId, { ...pot, available: pot.available - amount }) : voted;
}

export const votesReducer = reducerOf(initial, stored, ({ accepted, voteQueue, votePipe }) => ({
  accepted,
  voteQueue,
  votePipe,
}))
  .on(actions.registerVote, addHeart)
  .on(actions.fillVotePipe, fillPipe)
  .on(actions.sendVotesSuccess, emptyPipe)
  .on(actions.toggleSending, (state, { sending }) => ({ ...state, sending }))
  .on(actions.votePipeReset, (state, { userId }) => resetPipe(state, userId))
  .on(actions.checkVotes, (state, { userId, votes }) => ({
    ...state,
    users: withList(state.users, userId, raised(state.users[userId], votes)),
    accepted: withList(state.accepted, userId, raised(state.accepted[userId], votes)),
  }))
  .on(actions.votesRefused, takeBack)
  .on(actions.getUserVotesSuccess, takeOwn)
  .on(actions.saveFriendsVotes, takeFriends)
  .on(actions.removeFriendsVotes, dropFriends)
  .on(actions.addGroupVotes, takeGroup)
  .on(actions.updateUserHero, updateHero)
  .on(actions.registerHeroVote, addHero)
  .on(actions.setEntryFetched, (state, { entry, ts }) => ({
    ...state,
    entriesFetched: { ...state.entriesFetched, [entry]: { ts } },
  }))
  // A login first removes the votes that the screens show, and then stores those from its answer.
  // Votes that still wait to be sent must stay, or they would be lost.
  .on(CLEAN_UP, (state) => ({ ...state, users: {} }));

declare module '@/core/store/RootState' {
  interface RootState {
    votes: VotesState;
  }
}

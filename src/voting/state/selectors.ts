/*
 * Derives views of the hearts in the store, which holds a list of votes for each user id. The two
 * plain functions take those lists as arguments, and the friends' view builds on the one for a
 * single user. The two reselect selectors read them from the root state, join them with the
 * entries, and compute again only when an input is a different object or value.
 */
import { createSelector, weakMapMemoize } from 'reselect';

import { currentUser } from '@/backend/user/currentUser';
import type { UserRecord } from '@/backend/user/userRecord';
import type { RootState } from '@/core/store/RootState';
import type { Entry } from '@/lineup/state/seasonRecords';
import type { VotesState } from './slice';

type Users = VotesState['users'];
/** Total hearts by round. */
export type RoundVotes = Record<number, number>;
export type VotingFriend = UserRecord & { vote: RoundVotes };

/** How many hearts a user has given an entry in each round. Empty without an entry. */
export function userVotesForEntry(
  userId: string | null | undefined,
  users: Users | undefined,
  entryId: number,
  type = 'v',
): RoundVotes {
  if (!users || !entryId) return [];
  const votes: RoundVotes = { 1: 0, 2: 0 };
  for (const vote of users[userId ?? ''] ?? []) {
    // Totals replace each other and aren't added up, so the last matching vote of a round wins. A
    // vote without a round counts for round 1: totals of 2 without a round and 3 in round 2 give {
    // 1: 2, 2: 3 }.
    if (vote.entry === entryId && vote.type === type) votes[vote.round ?? 1] = vote.vote;
  }
  return votes;
}

/** While a friend's record and hearts are the same, this is the same object. */
const votingFriend = weakMapMemoize(
  (friend: UserRecord, first: number, second: number): VotingFriend => ({
    ...friend,
    vote: { 1: first, 2: second },
  }),
);

export function friendsVotesForEntry(
  friends: Record<string, UserRecord> | undefined,
  users: Users | undefined,
  entryId: number,
): VotingFriend[] {
  if (!friends || !users) return [];
  return Object.entries(friends).flatMap(([userId, friend]) => {
    const { 1: first, 2: second } = userVotesForEntry(userId, users, entryId);
    return first > 0 || second > 0 ? [votingFriend(friend, first, second)] : [];
  });
}

export type GroupEntry = Entry & {
  totalVotes: number;
  votes: Record<string, Partial<UserRecord> & { vote: number }>;
};

/** The entries of a competition, sorted by the hearts of a group's members. */
export const makeGetGroupVotes = () =>
  createSelector(
    ({ lineup }: RootState) => lineup.entries,
    ({ votes }: RootState) => votes.users,
    (state: RootState) => currentUser(state),
    ({ palvoUsers }: RootState) => palvoUsers as Record<string, Partial<UserRecord>>,
    (_state: RootState, cid: number) => cid,
    (_state: RootState, _cid: number, memberIds: string[]) => memberIds,
    (entries, users, user, palvoUsers, cid, memberIds): GroupEntry[] => {
      // Someone found nowhere gives `undefined`. Spreading that adds nothing, so their entry in
      // `votes` then has only the number.
      const personOf = (id: string) =>
        id === user?.userId ? user : (palvoUsers[id] ?? user?.friends?.[id]);

      const withVotes = (entry: Entry): GroupEntry => {
        const given = memberIds.flatMap((id) => {
          // Adds up all rounds and types. A member with no vote for the entry is left out, but one
          // whose votes sum to 0 stays in.
          const own = users[id]?.filter((vote) => vote.entry === entry.entry_id) ?? [];
          const vote = own.reduce((sum, one) => sum + one.vote, 0);
          return own.length ? [[id, { ...personOf(id), vote }] as const] : [];
        });
        const totalVotes = given.reduce((sum, [, { vote }]) => sum + vote, 0);
        return { ...entry, totalVotes, votes: Object.fromEntries(given) };
      };
      // `filter` makes a new array, so `sort` doesn't reorder the one in the store. Entries with
      // equal totals keep their order.
      return entries
        .filter((entry) => entry.competition_id === cid)
        .map(withVotes)
        .sort((one, other) => other.totalVotes - one.totalVotes);
    },
  );

export const userVotedThisCompetition = createSelector(
  ({ lineup }: RootState) => lineup.entries,
  ({ app }: RootState) => app.state.current.competitionNr,
  ({ votes, user }: RootState) => votes.users[user.currentUserId ?? ''],
  (state: RootState) => !!currentUser(state)?.userId,
  (entries, cid, votes, isSignedIn): boolean => {
    if (!isSignedIn || !votes) return false;
    const songs = entries.filter((entry) => entry.competition_id === cid);
    // One vote for an entry of this competition is enough, whatever its round, type or number of
    // hearts.
    return votes.some((vote) => songs.some((song) => song.entry_id === vote.entry));
  },
);

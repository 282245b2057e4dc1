/*
 * Checks how the records of hearts are added up for one user, for friends and for a group. The
 * same `users` serve all tests: first they go straight into the selectors, then as part of a whole
 * state with a lineup and a signed-in viewer. Changing one record therefore moves the totals of
 * several tests.
 */
import { stateAfter } from '@/app/testing/stateAfter';
import { unchecked } from '@/core/values/unchecked';
import type { Entry } from '@/lineup/state/seasonRecords';
import {
  friendsVotesForEntry,
  makeGetGroupVotes,
  userVotedThisCompetition,
  userVotesForEntry,
} from './selectors';

const heart = (entry: number, vote: number, round = 1, type = 'v') => ({
  entry,
  vote,
  type,
  round,
});
const friend = (userId: string) => ({ userId, username: userId.toUpperCase() });

const users = {
  lo: [heart(301, 3), heart(301, 1, 2), heart(302, 2), heart(301, 9, 1, 'h')],
  vera: [heart(301, 2, 2), heart(303, 4)],
  otto: [heart(301, 0), heart(303, 1)],
};
const friends = { otto: friend('otto'), vera: friend('vera'), signe: friend('signe') };

test('totals by round, of the asked kind', () => {
  // The record of type 'h' with its 9 is left out here, so round 1 stays at 3.
  expect(userVotesForEntry('lo', users, 301)).toEqual({ 1: 3, 2: 1 });
  expect(userVotesForEntry('signe', users, 301)).toEqual({ 1: 0, 2: 0 });
  expect(userVotesForEntry('lo', users, 0)).toEqual([]);
});

test('only friends with hearts for the entry, in the order of the friends', () => {
  // The record of otto for 301 has 0 hearts, which counts like none.
  expect(friendsVotesForEntry(friends, users, 301)).toEqual([
    { ...friends.vera, vote: { 1: 0, 2: 2 } },
  ]);
  // The order is that of `friends`: `users` has vera before otto.
  expect(friendsVotesForEntry(friends, users, 303).map(({ userId }) => userId)).toEqual([
    'otto',
    'vera',
  ]);
  expect(friendsVotesForEntry(undefined, users, 301)).toEqual([]);
});

const empty = stateAfter();
const entries = [401, 301, 302, 303].map((entry_id) => ({
  entry_id,
  competition_id: Math.floor(entry_id / 100),
}));
const state = {
  ...empty,
  lineup: { ...empty.lineup, entries: unchecked<Entry[]>(entries) },
  user: { ...empty.user, currentUserId: 'lo', users: { lo: { ...friend('lo'), friends } } },
  votes: { ...empty.votes, users },
  palvoUsers: { otto: { username: 'Otto of the profile service' } },
};

test("a group's entries by their hearts; equals keep their order", () => {
  const votes = makeGetGroupVotes();
  const rows = votes(state, 3, ['lo', 'vera', 'otto', 'nobody']);
  // A group's total adds both rounds and also the 'h' record: 301 gets 3 + 1 + 9 from lo, 2 from
  // vera and 0 from otto, which makes 15.
  expect(rows.map(({ entry_id, totalVotes }) => [entry_id, totalVotes])).toEqual([
    [301, 15],
    [303, 5],
    [302, 2],
  ]);
  // otto is a friend too, but his record in `palvoUsers` goes before that.
  expect(rows[1].votes).toEqual({
    vera: { ...friends.vera, vote: 4 },
    otto: { username: 'Otto of the profile service', vote: 1 },
  });
  // Without hearts all totals are equal, so the order of the lineup stays. Entry 401 is left out
  // as part of competition 4.
  expect(votes(state, 3, ['nobody']).map((row) => row.entry_id)).toEqual([301, 302, 303]);
});

// The viewer's hearts are for 301 and 302, both in competition 3, and none is for 401.
test.each([
  [3, true],
  [4, false],
])('whether the viewer has voted while competition %i is running', (competitionNr, voted) => {
  const app = { ...state.app, state: { current: { competitionNr }, next: {} } };
  expect(userVotedThisCompetition({ ...state, app })).toBe(voted);
});

/*
 * Checks the rules of voting with fixed input: mode, order of closed entries, deadlines, spoken
 * totals, places, the status of a heart and the choice of competition. The first tests pass plain
 * values. The later ones need a whole state: `stateWith` lays the current round, the viewer's
 * votes and one result over an empty state, and `season` adds competitions and entries to that.
 */
import { stateAfter } from '@/app/testing/stateAfter';
import { MOST_HEARTS } from '@/core/contest/rules';
import type { RootState } from '@/core/store/RootState';
import { unchecked } from '@/core/values/unchecked';
import { heartStatus } from '../heart/heartStatus';
import { spokenVotes } from '../heart/spokenVotes';
import { positionCode } from '../list/positionCode';
import { closesSoon, voteModeOf } from './voteMode';
import { orderEntries } from './orderedEntries';
import { isFinalQualification, voteCompetition, type VoteEntry } from './voteCompetition';

// The mode 'a' depends on the rounds: it gives BETWEEN in round 1 of 2, AFTER in 2 of 2 and DURING
// in 1 of 1. An unknown number of rounds gives the same as two.
test.each([
  [1, null, 2, 'DURING'],
  [1, 'a', 2, 'BETWEEN'],
  [2, 'a', 2, 'AFTER'],
  [1, 'b', 2, 'BEFORE'],
  [1, 'a', 1, 'DURING'],
  [1, 'a', undefined, 'BETWEEN'],
])('round %s, mode %s of %s rounds is %s', (round, roundMode, rounds, mode) => {
  expect(voteModeOf(round, roundMode, rounds)).toBe(mode);
});

test('closed entries stand last, by place and then by name', () => {
  const entry = (entry_id: number, finalPosition = 0, artist_name = 'B') =>
    ({ entry_id, finalPosition, contestant: { artist_name } }) as VoteEntry;
  const entries = [entry(1, 2), entry(2), entry(3, 0, 'Ö'), entry(4, 1), entry(5, 0, 'a')];
  const ids = (list: VoteEntry[]) => list.map(({ entry_id }) => entry_id);
  // Entries 1 and 4 are closed by their places, 5 and 3 by the list. Places 1 and 2 put 4 before
  // 1. The other two have no place and count as 999, so their names decide: "a" has a lower
  // character code than "Ö".
  const during = orderEntries(entries, 'DURING', [5, 3]);
  expect([ids(during.open), ids(during.closed)]).toEqual([[2], [4, 1, 5, 3]]);
  // Outside DURING a place doesn't close an entry, so 1 and 4 stay among the open ones, in the
  // order given.
  const before = orderEntries(entries, 'BEFORE', [3]);
  expect([ids(before.open), ids(before.closed)]).toEqual([[1, 2, 4, 5], [3]]);
});

test('the bar tells the time of a deadline that is three minutes away or more', () => {
  jest.useFakeTimers();
  const inSeconds = (seconds: number) => Date.now() + seconds * 1000;
  // The fake clock stands still between making a deadline and checking it, so 180 seconds is
  // exactly the limit and still counts as far enough away.
  expect([180, 179, -5].map(inSeconds).map(closesSoon)).toEqual([false, true, true]);
  // A missing or invalid deadline gets the same answer as one that has passed.
  expect([undefined, NaN].map(closesSoon)).toEqual([true, true]);
  jest.useRealTimers();
});

const all = MOST_HEARTS;

// The texts are compared exactly, double spaces included. In round 1 the total of round 2 isn't
// spoken, and in round 2 both are, even a 0.
test.each([
  [{ 1: 1, 2: 0 }, 1, 'Liv Du har lagt  en röst  i omgång1'],
  [{ 1: 2, 2: 0 }, 1, 'Liv Du har lagt 2 röster i omgång1'],
  [{ 1: all, 2: 0 }, 1, `Liv Du har lagt alla ${all} röster som finns att lägga i omgång1`],
  [{ 1: 1, 2: 1 }, 2, 'Liv Du har lagt  en röst  i omgång ett och  en röst  i omgång 2'],
  [{ 1: 0, 2: all }, 2, `Liv Du har lagt 0 röster i omgång ett och alla ${all} röster i omgång 2`],
])('hearts %j are spoken in round %i', (votes, round, text) => {
  expect(spokenVotes('Liv', votes, round)).toBe(text);
});

test('a result is worth a frame when it leads on; the final has its winner', () => {
  const heat = { 1: 1, 2: 2, 3: 3 };
  const final = { 1: 1, 2: 2, 3: -1 };
  // Place 2 is set to 1 here, so places 1 and 2 share a code. Place 0 and place 9, which the table
  // doesn't have, both give -1.
  expect([0, 1, 2, 3, 9].map((place) => positionCode({ ...heat, 2: 1 }, place))).toEqual([
    -1, 1, 1, 3, -1,
  ]);
  // With -1 at place 3, the numbers at places 1 and 2 no longer come through: the first gives 0
  // and the second -1.
  expect([0, 1, 2].map((place) => positionCode(final, place))).toEqual([-1, 0, -1]);
});

const empty = stateAfter();
const place = { competition_id: 3, final_position: 1, duel_number: 0, number_rounds: 2 };

/**
 * `current` is spread last, so a test can replace the defaults. The hearts always belong to round
 * 1, and the only result is that of entry 301.
 */
function stateWith(current: object, entry: number, votes = 0, geoRestricted = false): RootState {
  const state = { current: { voting: true, round: 1, competitionNr: 3, ...current }, next: {} };
  const records = [{ entry, vote: votes, type: 'v', round: 1 }];
  return {
    ...empty,
    app: { ...empty.app, state, geoRestricted },
    user: { ...empty.user, currentUserId: 'lo' },
    votes: { ...empty.votes, users: { lo: records } },
    results: { ...empty.results, results: [{ ...place, entry_id: 301 }] },
  };
}

test('the first reason against a heart is the one that is told', () => {
  const over = { voting: false, votingClosed: [301] };
  const statusOf = (...state: Parameters<typeof stateWith>) =>
    heartStatus(stateWith(...state), state[1]);
  // Each line takes away the reason that won in the line before, so the next one shows. Moving a
  // check in `heartStatus` would break this ladder.
  expect(statusOf(over, 301, all, true)).toBe('geoRestricted');
  expect(statusOf(over, 301, all)).toBe('closed');
  expect(statusOf({ votingClosed: [301] }, 301, all)).toBe('out');
  expect(statusOf({}, 301, all)).toBe('full');
  expect(statusOf({}, 301, all - 1)).toBe('toFinal');
  // Entry 302 has no result, so nothing is left that speaks against a heart.
  expect(statusOf({}, 302, all - 1)).toBe('open');
  // The full count was given in round 1 and doesn't use up round 2.
  expect(statusOf({ round: 2 }, 302, all)).toBe('open');
});

describe('the competition of the vote screen', () => {
  const competitions = [1, 2, 3].map((id) => ({
    competition_id: id,
    rounds: 2,
    positions: id === 1 ? { 1: 1, 2: 2, 3: 2 } : { 1: 1 },
  }));
  // The hundreds of an id are its competition, so 303 belongs to 3. The start numbers run against
  // the list: 303 gets 3 and 301 gets 2, so a result in list order would fail.
  const entries = [303, 301, 201].map((entry_id, at) => ({
    entry_id,
    competition_id: Math.floor(entry_id / 100),
    start_number: 3 - at,
  }));
  const season = (current: object, startOrder = 1) => {
    const state = stateWith(current, 301);
    const lineup = unchecked<RootState['lineup']>({ ...state.lineup, competitions, entries });
    return { ...state, lineup, app: { ...state.app, startOrder } };
  };

  it('stays the same one whoever is on stage', () => {
    const before = season({ onStage: 301 });
    // New objects with the same competition but nobody on stage.
    const app = { ...before.app, state: { ...before.app.state, current: { competitionNr: 3 } } };
    const competition = voteCompetition(before);
    // `toBe` asks for the very same object. Selectors built on this one, such as `orderedEntries`,
    // would otherwise compute anew at each change on stage.
    expect(voteCompetition({ ...before, app })).toBe(competition);
    // The place of 301 comes from the results; an entry without a result gets 0.
    const places = competition?.entries.map((one) => [one.entry_id, one.finalPosition]);
    expect(places).toEqual([
      [301, 1],
      [303, 0],
    ]);
  });

  it('is the whole season, by id, before the start order is known', () => {
    const competition = voteCompetition(season({}, 0));
    expect(competition?.entries.map(({ entry_id }) => entry_id)).toEqual([201, 301, 303]);
    expect(competition?.entries.map(({ rounds }) => rounds)).toEqual([2, 2, 2]);
    // No competition has the number 9, which gives null and not an empty competition.
    expect(voteCompetition(season({ competitionNr: 9 }))).toBeNull();
  });

  // Competitions 2 and 3 have the same rounds and positions here, so only where they stand in the
  // season tells them apart.
  it('is the final qualification when it is the last but one', () => {
    expect(
      [1, 2, 3].map((competitionNr) => isFinalQualification(season({ competitionNr }))),
    ).toEqual([false, true, false]);
  });
});

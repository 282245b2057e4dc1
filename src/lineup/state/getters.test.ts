/*
 * Tests the getters of the line-up against one small season, read once by the real reducer, and
 * one broadcast state: competition 1 is live, entry 102 is on stage and the voting for 101 is
 * closed. Both are deeply frozen, so a getter that writes to its input throws, and the tests can
 * share them. Variations are made as copies.
 */
import { stateAfter } from '@/app/testing/stateAfter';
import { initialSnapshot, type ContestState } from '@/core/contest/contestState';
import { unchecked } from '@/core/values/unchecked';
import { currentRound } from './currentRound';
import { getArtist } from './getArtist';
import { getCompetition } from './getCompetition';
import { getArtistOnStage, getEntry } from './getEntry';
import { isFromSeason } from './isFromSeason';
import { getLineupSuccess, lineupReducer } from './lineupSlice';
import { lineupFile } from './testSeason';

/**
 * `Object.freeze` reaches one level only, so this goes on into the values. The second check is for
 * null, whose type is also 'object'. A record that contains itself would never end.
 */
function frozen<Value>(value: Value): Value {
  if (typeof value === 'object' && value) Object.values(Object.freeze(value)).forEach(frozen);
  return value;
}

const lineup = frozen(lineupReducer(undefined, getLineupSuccess(lineupFile())));
const current: ContestState = frozen({
  ...initialSnapshot.current,
  live: true,
  competitionNr: 1,
  onStage: 102,
  onStageTs: 77,
  votingClosed: [101],
  availPredictions: [1],
  round: 1,
});

const ids = (cid?: number | null, state = current) =>
  getCompetition(lineup, { current: state }, cid).entries?.map((entry) => entry.entry_id);

// Undefined, null, -1 and NaN all lead to the competition of the broadcast, here 1. 99 is a proper
// id that the season lacks, so there is no list at all, not an empty one.
test.each([
  // Two entries with the same start number keep the file's order.
  [1, [101, 103, 102]],
  [2, [201, 202]],
  // 0 is the whole season, sorted by title. Titles are compared by character codes, so Ä comes
  // before Å. An entry without a contestant has no title, so it comes first.
  [0, [202, 101, 201, 102, 103]],
  [undefined, [101, 103, 102]],
  [null, [101, 103, 102]],
  [-1, [101, 103, 102]],
  [NaN, [101, 103, 102]],
  [99, undefined],
])('the entries of competition %s', (cid, expected) => {
  expect(ids(cid)).toEqual(expected);
});

test('a competition tells what the broadcast does, also where the state is incomplete', () => {
  expect(getCompetition(lineup, { current }, 99)).toEqual({});
  expect(getCompetition(lineup, { current }, 1)).toMatchObject({
    live: true,
    predictionOpen: true,
    rounds: 2,
    phone_1: '099-111 22 ',
    entries: [
      { isOut: true, onStage: false, onStageTs: 0 },
      { isOut: false },
      { onStage: true, onStageTs: 77, contestant: { artist_name: 'Två' } },
    ],
  });
  expect(getCompetition(lineup, { current }, 2)).toMatchObject({ live: false, appVoting: 0 });
  // A state without season info and an empty broadcast state must still give usable values, not
  // throw.
  const old: typeof lineup = unchecked({ ...lineup, seasonInfo: undefined });
  expect(getCompetition(old, { current: {} })).toMatchObject({
    competitionId: 0,
    phone_1: '0',
    live: false,
    predictionOpen: false,
    seasonId: -1,
    programShort: '',
  });
});

test.each([
  // The video may be shown until 23:59:59 in Stockholm, which is 22:59:59 UTC, by the server's
  // clock.
  ['2025-03-09T22:59:58Z', 0, true],
  ['2025-03-09T22:59:59Z', 0, false],
  ['2025-03-09T23:00:08Z', 10_000, true],
])('at %s, on a device %i ms ahead, the video may be shown: %s', (time, tsDiff, expected) => {
  // `tsDiff` is taken off the device's time. In the last row, 23:00:08 less 10,000 ms is 22:59:58,
  // one second before the end.
  jest.useFakeTimers({ now: new Date(time) });
  const app = { state: { current, next: {} }, tsDiff };
  expect(getArtist(lineup, app, 101)).toMatchObject({ hasVideo: expected, isOut: true });
  jest.useRealTimers();
});

test('an entry is found with its artist, or not at all', () => {
  const app = { state: { current, next: {} }, tsDiff: 0 };
  expect(getArtist(lineup, app, 999)).toEqual({});
  // Entry 202 exists, but its contestant 99 doesn't, so the answer is as empty as for an unknown
  // id.
  expect(getArtist(lineup, app, 202)).toEqual({});
  // The end date of this video is in 2099, but its id is empty, so there is nothing to show.
  expect(getArtist(lineup, app, 103)).toMatchObject({ hasVideo: false, onStage: false });
  expect(getEntry(lineup, 999)).toBeNull();
  expect(getEntry(lineup, 101)).toMatchObject({ rounds: 2, contestant: { artist_name: 'Ett' } });
  expect(getArtistOnStage(lineup, { current })).toMatchObject({ entry_id: 102 });
  expect(getArtistOnStage(lineup, { current: { onStage: 0 } })).toBeNull();
  expect(getArtistOnStage(lineup, { current: { onStage: 999 } })).toBeNull();
});

test('the round is a new record only when round, mode or competition change', () => {
  const roundOf = (changes: ContestState) =>
    currentRound(unchecked({ lineup, app: { state: { current: { ...current, ...changes } } } }));
  const round = roundOf({});
  expect(round).toMatchObject({ round: 1, roundMode: null, deadlines: { 1: 1738440300000 } });
  // The file has no deadline for round 2, and about the present time is expected instead. The 5
  // seconds allow for the run of the test.
  expect(Math.abs(round.deadlines[2] - Date.now())).toBeLessThan(5000);
  // `toBe` compares identity: an equal copy would fail here.
  expect(roundOf({ onStage: 101, votingClosed: [] })).toBe(round);
  expect(roundOf({ roundMode: 'a' })).toMatchObject({ roundMode: 'a' });
  expect(roundOf({ competitionNr: 99 }).deadlines).toEqual({});
});

test.each([
  // The first competition is in February 2027. The season begins half a year before it.
  ['2026-12-01T18:00:00Z', true],
  ['2026-05-01T18:00:00Z', false],
])('what was written at %s is about this season: %s', (time, expected) => {
  // 182 days before 1 February 2027 is 3 August 2026, which lies between the two times. Each is
  // tried as text and as milliseconds.
  const state = stateAfter(getLineupSuccess(lineupFile()));
  expect([isFromSeason(state, time), isFromSeason(state, Date.parse(time))]).toEqual([
    expected,
    expected,
  ]);
});

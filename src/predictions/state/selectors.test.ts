/*
 * Checks how predictions are stored, marked, counted and remembered. The first tests dispatch
 * actions to the shared store and read the outcome back, while later ones hand states or rows they
 * have built straight to the functions. `scored` is a stored prediction and `marks` is what it
 * must become against the faked line-up, so the two have to change together. Where a test uses
 * `toBe`, getting the same object back matters, not just equal content.
 */
import { signIn, startFakeServices } from '@/app/testing/fakeServices';
import { stateAfter } from '@/app/testing/stateAfter';
import { globalStore } from '@/core/store/globalStore';
import { nextCompetitionId, previousCompetitionId } from './cardCompetitions';
import {
  getUserPredictionsSuccess,
  removeFriendsPredictions,
  saveFriendsPredictions,
  updatePredictionComps,
} from './predictionActions';
import { getCompetitions, getUserPrediction, getUserResult, populatePredicton } from './selectors';
import { predictionsWithResults } from './slots';
import { getTable, makeGetGroupPredictionTable } from './tables';
import { heat, heatState } from './testHeat';

const { dispatch, getState } = globalStore;
/**
 * Places 1 and 2, with a result where 1 means right and 0 wrong. Entry 999 isn't among the
 * line-up's songs, so it must be missing from `marks`.
 */
const scored = {
  1: 301,
  2: 302,
  result: [{ 301: 1 }, { 302: 0 }, { 999: 1 }] as Record<string, number>[],
};
/**
 * `entry_id` is text because the marks take it from the keys of the stored result.
 */
const marks = [
  { entry_id: '301', correct: true, contestant_id: 31 },
  { entry_id: '302', correct: false, contestant_id: 32 },
];
const initial = stateAfter();

beforeEach(() => {
  startFakeServices(() => ({}), heatState());
  signIn('lo', { username: 'LoSandvik' });
});

test('false removes nothing; a friend who is gone keeps a score; a line-up drops all', () => {
  dispatch(getUserPredictionsSuccess('lo', { 3: scored }));
  dispatch(getUserPredictionsSuccess('lo', { 3: false }));
  dispatch(saveFriendsPredictions({ otto: { 3: scored, score: { total: 4 } } }, 'lo'));
  // Removing a friend filters only `comps`, which is why otto's total of 4 survives in `scores`.
  dispatch(removeFriendsPredictions(['otto']));
  expect(getState().predictions).toMatchObject({ scores: { otto: { total: 4 } } });
  expect(getState().predictions.comps).toEqual({ comp3: { lo: scored } });
  dispatch(updatePredictionComps({ competitions: [{ id: 3 }, { id: 4 }] }));
  expect(getState().predictions.comps).toEqual({ comp3: {}, comp4: {} });
});

test('results are remembered for each viewer, whatever else changes', () => {
  dispatch(saveFriendsPredictions({ otto: { 3: scored }, vera: { 3: { 1: 301 } } }, 'lo'));
  const ask = () => ['otto', 'vera', 'lo'].map((userId) => getUserResult(getState(), 3, userId));
  const before = ask();
  expect(before.map(({ result }) => result)).toEqual([marks, [], []]);
  // This rebuilds the records around comp3 but keeps each stored prediction object, and the marks
  // are cached by that object and the entries. The viewer has no prediction, yet still gets the
  // same object, because the empty record is a shared constant.
  dispatch(getUserPredictionsSuccess('signe', { 3: scored }));
  ask().forEach((one, index) => expect(one).toBe(before[index]));
  expect(getUserPrediction(getState(), 8)).toEqual({});
});

test('competitions are copies that outlive an unchanged poll', () => {
  const { competitions, entries } = getState().lineup;
  // Each call passes a new `[3]`. The cache compares it as the text "3", so the second call
  // returns the same list.
  const ask = () => getCompetitions(competitions, { current: { availPredictions: [3] } }, entries);
  expect(ask()[0]).toMatchObject({ open: true, haveEntries: true });
  expect(ask()).toBe(ask());
  expect(competitions[0]).not.toHaveProperty('open');
});

test('a shared prediction gets marks for the songs of its own competition', () => {
  const plain = { cid: 3, 1: 301 };
  expect(populatePredicton(getState(), plain)).toBe(plain);
  expect(populatePredicton(getState(), { ...scored, cid: '3' }).result).toEqual(marks);
  // Entries 301 and 302 belong to competition 3, so under 4 no mark is left.
  expect(populatePredicton(getState(), { ...scored, cid: 4 }).result).toEqual([]);
});

test('on the device only the very place is right', () => {
  const row = (entry_id: number, final_position: number) => ({
    entry_id,
    final_position,
    competition_id: 3,
    duel_number: 0,
    number_rounds: 2,
  });
  // Song 301 was predicted first but finished third, so it is wrong; 302 is second in both. Song
  // 303 has no row and drops out.
  const rows = [row(302, 2), row(301, 3)];
  expect(predictionsWithResults(3, rows, { ...scored, 3: 303 })).toEqual({
    1: { entryId: 301, correct: false },
    2: { entryId: 302, correct: true },
  });
  // No row belongs to competition 4, so the places come back without `correct`.
  expect(predictionsWithResults(4, rows, scored)).toEqual({
    1: { entryId: 301 },
    2: { entryId: 302 },
  });
});

test("a group's table gets names and counts", () => {
  const stored = {
    groupId: 'soffan',
    table: { 3: [{ userId: 'lo', ...scored }], leaderboard: [{ userId: 'x' }] },
  };
  const state = {
    ...getState(),
    group: { ...initial.group, predictionTables: { soffan: stored } },
  };
  const filled = makeGetGroupPredictionTable();
  expect([getTable(state, 'soffan'), filled(state, 'koren')]).toEqual([stored, null]);
  // The count of 2 matches both values of 1 in `scored.result`, including 999, which the marks
  // leave out.
  expect(filled(state, 'soffan')).toMatchObject({
    3: [{ username: 'LoSandvik', correct: 2 }],
    leaderboard: [{ userId: 'x', correct: 0 }],
  });
});

const none = { predictionsAvailable: 0 };
// The columns after the heats are the id of the last scored competition, then the expected next
// and previous ids. With heat 2 taking no predictions, a scored 1 gives 3 as next, and a scored 2
// gives 1 as previous.
test.each([
  ['nothing is scored', [heat(3), heat(4)], 0, 3, undefined],
  ['the last is scored', [heat(2), heat(3)], 3, undefined, 3],
  ['the next takes none', [heat(1), heat(2, none), heat(3)], 1, 3, 1],
  ['the scored one took none', [heat(1), heat(2, none), heat(3)], 2, 3, 1],
  ['the next is closed and lacks songs', [heat(3), heat(4)], 3, undefined, 3],
  ['the next has no slots', [heat(2), heat(3, { participants: 0 })], 2, undefined, 2],
  ['the scored one is unknown', [heat(3)], 9, undefined, 9],
])('the cards when %s', (_, competitions, predictionResults, next, previous) => {
  const state = { ...initial, ...heatState(competitions, { predictionResults }) };
  expect([nextCompetitionId(state), previousCompetitionId(state)]).toEqual([next, previous]);
});

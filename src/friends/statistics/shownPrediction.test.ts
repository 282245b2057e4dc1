/*
 * Checks which competition `lastPredicted` picks and when `hasLine` lets a prediction appear, with
 * partial records that `unchecked` passes off as the full types.
 */
import { unchecked } from '@/core/values/unchecked';
import { hasLine, lastPredicted } from './shownPrediction';

/**
 * The ids are 1 to 4, and viewers could predict 2 and 4. With results up to 3, the search
 * therefore goes back to 2.
 */
const competitions = [0, 1, 0, 1].map((predictionsAvailable, index) => ({
  competition_id: index + 1,
  predictionsAvailable,
  participants: 3,
  positions: { 1: 1, 2: 3, 3: -1 },
}));

test.each([
  [0, undefined],
  [1, false],
  [2, competitions[1]],
  [3, competitions[1]],
])('with the results of %i the competition is %j', (predictionResults, expected) => {
  const state = { app: { state: { current: { predictionResults } } }, lineup: { competitions } };
  expect(lastPredicted(unchecked(state))).toBe(expected);
});

test.each([
  [{ 1: 201, 2: 202 }, true],
  [{ 1: 201 }, false],
  [{ 1: 201, result: [{ 201: 1 }] }, true],
  [{ 1: 201, 2: 202, result: [] }, true],
  [{ 1: 201, result: [] }, false],
])('the prediction %j has a line: %s', (prediction, expected) => {
  expect(hasLine({ 2: prediction }, unchecked(competitions[1]))).toBe(expected);
});

/*
 * Checks how places on the slider and alternatives map to each other, including ties, both ends
 * and a single alternative. The first table counts steps from 1, hence the `+ 1`.
 */
import { nearestStep, placeBeside } from './steps';

test.each([
  [6, 10, 1],
  [6, 50, 3],
  [6, 51, 4],
  [6, 90, 5],
  [6, 100, 6],
  [4, 16, 1],
  [4, 17, 2],
  [4, 50, 2],
  [4, 51, 3],
  [4, 84, 4],
  [1, 100, 1],
])('of %i alternatives, the place %i belongs to step %i', (count, place, step) => {
  expect(nearestStep(place, count) + 1).toBe(step);
});

test.each([
  [6, 50, 1, 60],
  [6, 50, -1, 40],
  [6, 100, 1, 100],
  [4, 0, -1, 0],
  [4, 33, 1, 67],
  [4, 67, -1, 33],
  [1, 0, 1, 0],
] as const)('of %i alternatives, a key leads from %i by %i to %i', (count, place, by, next) => {
  expect(placeBeside(place, by, count)).toBe(next);
});

/*
 * Checks the movement of the triangles and the distance between colours against fixed numbers.
 */
import { color_meter } from './flash';
import { loop, morph, open } from './morph';

const at = (progress: number) => open.map((row) => morph(row)(progress));

test('the heart breathes with its inner corners only', () => {
  expect(morph(loop[0])(0.5)).toBe('0,170.5 160.75,224.75 75.9,32.1');
  expect(loop.map((row) => morph(row)(0))).toEqual(loop.map((row) => row.outputRange[0]));
});

// A triangle unfolds during its own eighth of the progress. Triangle 13 has step 0 and triangle 0
// the last step, 7, so each needs three stops; triangle 2 has step 4 and needs four.
test('the heart opens from its middle outwards', () => {
  expect(open[13].inputRange).toEqual([0, 0.125, 1]);
  expect(open[0].inputRange).toEqual([0, 0.875, 1]);
  expect(open[2].inputRange).toEqual([0, 0.5, 0.625, 1]);

  // Half of the first eighth: only triangles of step 0 have moved.
  const early = at(0.0625);
  expect(early[13]).toBe('324.4,304.4 393.7,304.4 361.7,252.3');
  const moved = early.flatMap((points, index) => (points === at(0)[index] ? [] : [index]));
  expect(moved).toEqual([13, 19, 20, 21]);

  // Step 4 begins at exactly 0.5, so its triangles are still folded.
  const folded = at(0.5).flatMap((points, index) => (points === at(0)[index] ? [index] : []));
  expect(folded).toEqual([0, 1, 2, 3, 4, 5, 6, 7, 8, 16]);
  expect(at(1)).toEqual(loop.map((row) => row.outputRange[0]));
});

// Transparency, case and a missing `#` make no difference. In the last row the brightnesses round
// to 51 and 53.
test.each([
  ['#ffffff', '#000000', 100],
  ['#ffffff80', '#000000', 100],
  ['2DD635', '#2dd635', 0],
  ['#1197dc', '#0aaae1', 2],
])('the brightness of %s and %s is %d apart', (one, other, apart) => {
  expect(color_meter(one, other)).toBe(apart);
});

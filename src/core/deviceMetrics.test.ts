/*
 * Checks the calculations for screen sizes, old systems and picture proportions against fixed
 * results.
 */
import { fitted, imageRatio, isOldSystem } from './deviceMetrics';

// A width of 375 gives a factor of 375 / 430 = 0.872, so 100 becomes 87, and -10 becomes -8.72,
// which is rounded down to -9.
test.each([
  [1280, 100, 100],
  [430, 100, 100],
  [375, 100, 87],
  [375, -10, -9],
  [215, 100, 50],
  [100, 100, 50],
])('on a screen %d wide the design size %d is %d', (width, size, expected) => {
  expect(fitted(size, width)).toBe(expected);
});

test.each([
  ['ios', 'iOS', '9.3.5', true],
  ['ios', 'iPadOS', '9.4', false],
  ['ios', 'tvOS', '18.0', true],
  ['android', 'Android', '5.1', true],
  ['android', 'Android', '5.2', false],
  ['android', 'Android', '6', false],
  ['web', 'Chrome', '4.0', false],
] as const)('%s with %s %s is an old system: %s', (os, name, version, expected) => {
  expect(isOldSystem(os, name, version)).toBe(expected);
});

test('an image keeps its proportions', () => {
  expect(imageRatio(2, 1, 400)).toBe(200);
  expect(imageRatio(77, 43, false, 50)).toBeCloseTo((50 / 43) * 77);
});

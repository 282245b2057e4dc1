/*
 * Checks when a lifted finger keeps its velocity, with a fake clock that stands still between
 * steps.
 */
import { renderHook } from '@testing-library/react-native';

import { useFling } from './useFling';

beforeAll(() => jest.useFakeTimers());
afterAll(() => jest.useRealTimers());

// The step 0.8 is below 2 and ignored, so -20 still sets the direction.
test.each([
  ['leaves on its way', [-30, -20], 0, -900],
  ['rolls back a little as it leaves', [-30, -20, 0.8], 8, -900],
  ['has turned round', [-30, 15], 0, 0],
  ['has come to rest', [-30, -0.5, 0.5], 80, 0],
])('a finger that %s', (_, steps, rest, speed) => {
  const { current } = renderHook(useFling).result;
  steps.forEach(current.follow);
  jest.advanceTimersByTime(rest);
  expect(current.speed(-900)).toBe(speed);
});

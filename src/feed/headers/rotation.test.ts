/*
 * Compares start numbers only: one list with a gap, then the last and the first number drawn.
 */
import { rotation } from './rotation';

test.each([
  [[1, 2, 4, 5, 6], 3, [4, 5, 1, 2, 6]],
  [[1, 2, 3], 3, [3, 1, 2]],
  [[1, 2, 3], 1, [1, 2, 3]],
])('%j from %d', (numbers, drawn, order) => {
  const entries = numbers.map((start_number) => ({ start_number }));
  expect(rotation(entries, drawn).map(({ start_number }) => start_number)).toEqual(order);
});

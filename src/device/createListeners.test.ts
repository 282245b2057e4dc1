/*
 * Checks that `tell` skips a listener which an earlier one has removed in the same round, and
 * still calls those after it.
 */
import { createListeners } from './createListeners';

test('a listener that another one has removed isn’t called any more', () => {
  const { add, tell } = createListeners<string>();
  const told: string[] = [];
  add((report) => {
    told.push(`first ${report}`);
    // Assigned only below, which works because this listener first runs at `tell`.
    removeSecond();
  });
  const removeSecond = add((report) => told.push(`second ${report}`));
  add((report) => told.push(`third ${report}`));
  tell('a');
  expect(told).toEqual(['first a', 'third a']);
});

import { createListeners } from './createListeners';

test('who was removed while others are told is not told any more', () => {
  const { add, tell } = createListeners<string>();
  const told: string[] = [];
  add((report) => {
    told.push(`first ${report}`);
    removeSecond();
  });
  const removeSecond = add((report) => told.push(`second ${report}`));
  add((report) => told.push(`third ${report}`));
  tell('a');
  expect(told).toEqual(['first a', 'third a']);
});

/*
 * Checks that opposite insets both become the larger one, so 24 and 48 give 48.
 */
import { turned } from './turned';

test('a notch and a row of buttons may come to lie at either end', () => {
  const sides = { top: 0, right: 48, bottom: 0, left: 48 };
  expect(turned({ top: 24, right: 0, bottom: 48, left: 0 })).toEqual(sides);
  expect(turned(sides)).toMatchObject({ top: 48, bottom: 48 });
});

/*
 * Pins the exact outline at two widths; at 320 sizes shrink and round down, so 24 becomes 17.
 */
import { bandPath } from './bandPath';

test.each([
  [430, 'M0,25h115c60,0,55,-24,100,-24c45,0,40,24,100,24H430V95H0v95z'],
  [320, 'M0,18h86c44,0,40,-17,74,-17c33,0,29,17,74,17H320V70H0v70z'],
])('the band on a screen %i wide', (width, path) => {
  expect(bandPath(width)).toBe(path);
});

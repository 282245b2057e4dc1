import { columnIn } from './columnIn';

test.each([
  ['a phone', 430, 932, false, null],
  ['a tablet', 834, 1194, false, null],
  ['a laptop', 1440, 900, false, { width: 415, height: 900 }],
  ['a low window', 1280, 600, false, { width: 360, height: 600 }],
  ['a large display', 2560, 1400, false, { width: 430, height: 932 }],
  ['a laptop that plays a tablet', 1440, 900, true, null],
])('the column in %s', (_name, width, height, isTablet, expected) => {
  expect(columnIn({ width, height }, isTablet)).toEqual(expected);
});

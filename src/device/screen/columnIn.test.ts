/*
 * Calls `madeFor` once with the first window, then `columnIn` with that result for later windows,
 * as a page does that is opened and then resized. The expected sizes therefore depend on how the
 * page was opened, not only on the window of the moment.
 */
import { columnIn, madeFor } from './columnIn';

const size = (text: string) => {
  const [width, height] = text.split('x').map(Number);
  return { width, height };
};

// Each row has the screen, and the window when the app opens. In the braces, each size that the
// window may get later is followed by the size of the column that the app then fills.
test.each([
  ['a phone', '390x844', '390x664', { '390x745': '390x745', '750x340': '390x664' }],
  ['a phone on its side', '844x390', '844x390', { '844x390': '390x693', '390x664': '390x664' }],
  ['a low phone with a keyboard', '360x640', '360x560', { '360x300': '360x300' }],
  ['a laptop', '1440x900', '1440x900', { '1440x900': '415x900', '1440x600': '415x738' }],
  ['a low window', '1440x900', '1000x400', { '1000x400': '360x568', '1440x900': '360x568' }],
  ['a narrow window', '1440x900', '1440x900', { '300x900': '300x900' }],
  ['a large display', '2560x1440', '2560x1400', { '2560x1400': '430x932' }],
])('the column in %s', (_name, screen, first, columns) => {
  // The laptop's 900 points of height give a width of 900 × 430 / 932, rounded to 415. At 600
  // points the column keeps its least height, 415 × 16 / 9 = 738, and the page scrolls.
  const made = madeFor(size(first), size(screen), { isTablet: false, isTouched: false });
  for (const [window, column] of Object.entries(columns)) {
    // The window is in both arrays only so that a failure shows which size of the row was wrong.
    expect([window, columnIn(size(window), made, false)]).toEqual([window, size(column)]);
  }
});

test('a phone on its side gets nearly the height that it has when it stands, with or without bars', () => {
  const facts = { isTablet: false, isTouched: true };
  // The height is 874 - 98 = 776, which is 99 points from 677 and 98 from 874.
  const { height } = madeFor(size('874x330'), size('402x874'), facts);
  // `fitsRoom` accepts differences below 100 points.
  for (const standing of [874 - 197, 874]) expect(Math.abs(height - standing)).toBeLessThan(100);
});

test('a tablet is filled, however it is held', () => {
  const facts = { isTablet: true, isTouched: true };
  const made = madeFor(size('1194x834'), size('834x1194'), facts);
  expect(made).toMatchObject(size('1194x834'));
  expect(columnIn(size('834x1194'), made, true)).toEqual(size('834x1194'));
});

test('a tablet that was sideways when the page opened shows a column, and is filled once it stands', () => {
  const facts = { isTablet: false, isTouched: true };
  // 746 points of height would give a width of 344, so the least width of 360 applies. A touched
  // screen sets `fills`, so the upright window is filled later.
  const made = madeFor(size('1180x746'), size('820x1180'), facts);
  expect(columnIn(size('1180x746'), made, false)).toEqual(size('360x746'));
  expect(columnIn(size('820x1106'), made, false)).toEqual(size('820x1106'));
});

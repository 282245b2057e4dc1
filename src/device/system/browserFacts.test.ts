/*
 * Checks how `browserFacts` tells devices apart: first by the page's query, then by the sizes of
 * screen and window, given as "width x height" texts.
 */
import { browserFacts } from './browserFacts';

const BROWSER = 'Mozilla/5.0 Chrome/143.0.0.0 Safari/537.36';
const plain = { os: 'web', isTablet: false };

const size = (text: string) => {
  const [width, height] = text.split('x').map(Number);
  return { width, height };
};
const display = (screen: string, window: string, isTouched = true) => ({
  screen: size(screen),
  window: size(window),
  isTouched,
});

test.each([
  ['', plain],
  ['?waits=0', plain],
  ['?os=android', plain],
  ['?os=ios', { ...plain, os: 'ios', systemName: 'iOS' }],
  ['?tablet', { ...plain, isTablet: true, isTouched: true }],
  ['?tablet&os=ios', { os: 'ios', isTablet: true, systemName: 'iPadOS' }],
])('"%s" starts the page as the device that it names', (query, facts) => {
  // This display isn't touched, so only the query can make it a tablet.
  expect(browserFacts(query, BROWSER, display('1440x900', '1440x800', false))).toMatchObject(facts);
});

// The shortest of the screen's sides and the window's width must reach 600, in an upright window.
// Half of the large tablet passes with 678, half of the smaller one fails with 405. The phone with
// a window 980 wide fails because its screen has only 412.
test.each([
  ['a tablet', true, display('820x1180', '820x1106')],
  ['a tablet on its side', false, display('820x1180', '1180x746')],
  ['a tablet on its side that turns its screen, too,', false, display('1180x820', '1180x746')],
  ['half of a tablet', false, display('820x1180', '405x1106')],
  ['half of a large tablet on its side', true, display('1024x1366', '678x950')],
  ['a phone', false, display('430x932', '430x800')],
  ['a phone that wants pages as for a computer', false, display('412x915', '980x1900')],
  ['a laptop whose screen can be touched', false, display('1200x1920', '900x1700', false)],
])('a page on %s has the layout of a tablet: %s', (_name, isTablet, where) => {
  expect(browserFacts('', BROWSER, where)).toMatchObject({ isTablet, isTouched: where.isTouched });
});

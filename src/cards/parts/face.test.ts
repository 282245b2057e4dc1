/*
 * Checks which look a theme's name leads to, what fills the gaps in a server's theme, and how far
 * the shine can move.
 */
import { builtInThemes, lookOf } from './cardThemes';
import { shineAt } from './shine';

const published = { 17: { short: '_C:17', textColor: 'light', frontImage: 'http://x/front.png' } };

// Names are case-sensitive, and `constructor` must not find a property that plain objects inherit.
test.each([
  ['00', '00'],
  ['esc', 'default'],
  ['C:18', 'default'],
  ['constructor', 'default'],
  [undefined, 'default'],
])('the theme %s is drawn as %s', (theme, key) => {
  expect(lookOf(theme, published)).toBe(builtInThemes.get(key));
});

test('a server’s theme has one colour, no foil, and the default picture for one that it lacks', () => {
  const look = lookOf('C:17', published);
  expect(look).toMatchObject({
    color: '#fff',
    accentColor: '#fff',
    front: { uri: 'http://x/front.png' },
  });
  expect([look.foil, look.back]).toEqual([undefined, lookOf('default').back]);
});

// A `y` of 1 gives -120 - 12 = -132, while 10 would give -240 and is held at -160.
test.each([
  [0, 1, -132, -120],
  [0, 10, -160, -120],
  [-10, -10, -5, -10],
])('sums of %i and %i put the shine at %i, %i', (x, y, left, top) => {
  expect(shineAt({ x, y })).toEqual({ x: left, y: top });
});

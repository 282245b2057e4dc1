/*
 * Checks the path from a raw trophy tree, through `read`, to the shelves that a viewer sees. One
 * tree serves all tests, and its mixed codes, empty groups and unordered keys cover the edge
 * cases.
 */
import { read } from '@/core/shapes';
import { trophyTree } from '../state/trophyTree';
import { trophyShelves } from './trophyShelves';

const item = (code: number | string, unlocked = false, sort_order = 0) => ({
  info: { code, sort_order },
  unlocked,
});
const category = (name: string, sort_order: number, children?: object) => ({
  info: { name, sort_order },
  children: children && { group: { children }, empty: {} },
});
/**
 * ' Rank ' has to come out as hidden, since 101 is on no shelf, whereas 'Rankning' stays visible.
 */
const categories = read(trophyTree, {
  info: { name: 'Kvintora' },
  children: {
    rank: category(' Rank ', 0, { a: item(101, true) }),
    sticky: category('Sticky', 1, { a: item(2, false, 2), b: item(1, true, 1) }),
    old: category('Säsong 4', 3, { a: item(81), b: item(82, true) }),
    older: category('Rankning', 3, { a: item(91) }),
    none: category('Säsong 1', 4),
    now: category('Säsong 5', 2, {
      b: item(13),
      10: item('12'),
      a: item(14),
      2: item(11, true),
      c: 'no item',
    }),
  },
});
const codesOf = (trophies: { code: number }[]) => trophies.map(({ code }) => code);

test('a tree is read in the order of its categories and of its maps', () => {
  expect(categories.map(({ slug }) => slug)).toEqual([
    'rank',
    'sticky',
    'ssong5',
    'ssong4',
    'rankning',
    'ssong1',
  ]);
  const { current, earlier } = trophyShelves(categories);
  // The season's items all have the order 0, so the order of the map decides: the integer keys 2
  // and 10 come first, then `b` and `a` as written. The sticky ones follow, sorted 1, 2.
  expect(codesOf(current)).toEqual([11, 12, 13, 14, 1, 2]);
  // 'Säsong 1' has no trophies and drops out. 'Rankning' has one that isn't won, so its name stays
  // with an empty list.
  expect(earlier.map(({ name, trophies }) => [name, codesOf(trophies)])).toEqual([
    ['Säsong 4', [82]],
    ['Rankning', []],
  ]);
});

test.each([
  [12, 0, true],
  [12, '1', false],
  [11, 1, true],
  [11, undefined, false],
])('the check-in trophy %i with the secret %p shows: %p', (code, secret, isShown) => {
  const { current } = trophyShelves(categories, [{ code: 'X', trophy: String(code), secret }]);
  expect(codesOf(current).includes(code)).toBe(isShown);
});

/*
 * Checks how `agreedPart` cuts an answer down to its contract, in full and in both sparse ways.
 */
import { readMembers, agreedPart } from './members';

/**
 * `more` has no mark, so even the sparse answers tell it, as [] or null when it is empty.
 */
const members = readMembers('id#, name?, cards~ { i, sn~ }, more { * }');

test.each([
  ['all that was agreed on', undefined, { id: 7, name: 'Lo', cards: [], more: {} }],
  ['as little as it may', 'gaps' as const, { id: '7', more: [] }],
  ['null for the rest', 'nulls' as const, { id: 7, name: null, cards: null, more: null }],
])('tells %s', (_, sparse, expected) => {
  const answer = { id: 7, name: 'Lo', secret: 1, cards: [], more: {} };
  expect(agreedPart(members, answer, sparse)).toEqual(expected);
});

test('what isn’t empty is always told', () => {
  const cards = [
    { i: '701', sn: [] },
    { i: '702', sn: [4] },
  ];
  // "7" turns into 7 because "gaps" swaps the two forms of `id#`.
  expect(agreedPart(members, { id: '7', cards, more: { a: 1 } }, 'gaps')).toEqual({
    id: 7,
    cards: [{ i: '701' }, { i: '702', sn: [4] }],
    more: { a: 1 },
  });
});

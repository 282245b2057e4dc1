/*
 * Checks how a stack of copies is built from an album's cards and how it keeps its place when
 * those cards change. Most cases share `whole` and its `deck`, and compare keys of the form
 * "id:serial", where serial 0 is the pile.
 */
import { deckOf, indexOf, needsRows, placeAt, startOf } from './deck';

/**
 * Leaving out `sn` stands for a card of which only the counts are known. An empty list means that
 * its serial numbers are known and there are none.
 */
const card = (id: string, total: number, unNumbered: number, sn?: number[]) => ({
  id,
  cardNumber: 1,
  total,
  unNumbered,
  sn,
});
/**
 * Card 1 adds up: 3 without a number and 2 serials make 5. Card 2 still lists serial 9 although
 * its total is 0.
 */
const whole = [card('1', 5, 3, [12, 40]), card('2', 0, 0, [9]), card('3', 1, 1, [])];
const deck = deckOf(whole);

test('the deck has serials before their pile, and nothing of a card whose total is 0', () => {
  expect(deck.map(({ key }) => key)).toEqual(['1:12', '1:40', '1:0', '3:0']);
});

// Serial 99 doesn't exist, so card 1 opens at its first copy, index 0. Without a serial, card 3
// opens at its only copy, index 3. Card 2 has no copy in the deck, which leads to the start.
test.each([
  ['1', '40', 1],
  ['1', '0', 2],
  ['1', '99', 0],
  ['3', undefined, 3],
  ['2', undefined, 0],
])('card %s with serial %s opens at %i', (id, sn, index) => {
  expect(startOf(deck, id, sn)).toBe(index);
});

test('the top stays when copies come before it, and gives way to the one below when it goes', () => {
  // Before the serials are known the deck is 1:0, 3:0, and index 1 is 3:0. In the full deck the
  // same key has moved to index 3.
  expect(indexOf(deck, placeAt(deckOf([card('1', 5, 3), whole[2]]), 1))).toBe(3);
  // Serial 40 was on top and is now gone. The pile 1:0 lay below it and takes over, not 1:12,
  // which comes first.
  const without = deckOf([card('1', 4, 3, [12]), whole[2]]);
  expect(without[indexOf(without, placeAt(deck, 1))].key).toBe('1:0');
});

test('a new gold card lies on top of its pile, also when that is used up', () => {
  const other = card('2', 3, 3, []);
  // The place remembers 1:0 on top, 2:0 below, and 1:0 as the only known copy of card 1. Key 1:7
  // is therefore recognised as new in the first two cases, and with no copy left the next card
  // follows.
  const atPile = placeAt(deckOf([card('1', 120, 120, []), other]), 0);
  const keyAt = (cards: Parameters<typeof deckOf>[0]) => {
    const now = deckOf(cards);
    return now[indexOf(now, atPile)].key;
  };
  expect(keyAt([card('1', 21, 20, [7]), other])).toBe('1:7');
  expect(keyAt([card('1', 1, 0, [7]), other])).toBe('1:7');
  expect(keyAt([card('1', 0, 0, []), other])).toBe('2:0');
});

// In the last case, card 1 lists 2 copies for a total of 1 and card 2 lists none for a total of 1.
// Summed up, 2 would match 2, so the case passes only if the cards are checked one by one.
test.each([
  ['all is known', whole, false],
  ['the pressed card has counts alone', [card('3', 1, 1)], true],
  ['another card has counts alone', [card('1', 2, 0), whole[2]], false],
  [
    'a serial is gone, and another unknown',
    [card('1', 1, 0, [4, 5]), card('2', 1, 0), whole[2]],
    true,
  ],
])('rows when %s', (_, cards, areNeeded) => {
  expect(needsRows(cards, '3')).toBe(areNeeded);
});

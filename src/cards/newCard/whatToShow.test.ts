/*
 * Writes queues as short texts, plays them through `whatToShow`, and compares the steps as text.
 * The tests of trades look at the groups and tiles directly, because trades aren't part of those
 * steps.
 */
import type { QueueEntry } from '../state/selectors';
import { pagesOf, whatToShow } from './whatToShow';

/**
 * "7" is a card that the viewer has already, "7!" a new one, and "7*" a new bonus card. "7:0" is
 * one whose title and picture aren't loaded: its id still has the serial number (`QueueEntry`).
 */
const entryOf = (text: string): QueueEntry =>
  text.includes(':')
    ? { type: 'newCard', cardId: text }
    : { type: 'newCard', cardId: text[0], sn: 0, isNew: text.length > 1, isBonus: text[1] === '*' };

/**
 * Plays the part of the view: show a card, note it in `history`, remove one copy, and ask again.
 * What is left at the end are the doubles, in brackets. For "5! 5! 6!", the second 5 is in
 * `history` by then, so 6 follows and 5 stays as a double.
 */
function stepsOf(fetched: string): string {
  let queue = fetched.split(' ').map(entryOf);
  const [history, steps]: string[][] = [[], []];
  for (;;) {
    const { bonus, oneByOne, doubles } = whatToShow(queue, history);
    const single = bonus ?? oneByOne.at(0);
    if (!single) return [...steps, `[${doubles.map(({ cardId }) => cardId)}]`].join(' ');
    steps.push(single.cardId + (bonus ? '*' : ''));
    history.push(single.cardId);
    // The queue may still have "7:0" where the step has "7", so only the start is compared. This
    // works because the ids here have one character.
    const at = queue.findIndex(({ cardId }) => cardId.startsWith(single.cardId));
    queue = queue.filter((_, index) => index !== at);
  }
}

test.each([
  ['9* 5! 6! 1', '9* 5 6 [1]'],
  ['5! 5! 6!', '5 6 [5]'],
  ['9* 9* 1', '9* [9,1]'],
  ['1 2', '[1,2]'],
  ['1 7:0', '7 [1]'],
])('%s is shown as %s', (fetched, steps) => expect(stepsOf(fetched)).toBe(steps));

const trade = (senderUserId: string | undefined, card: string, amount = 1): QueueEntry => ({
  type: 'trade',
  cardId: `${card}:0`,
  senderUserId,
  amount,
});

// As text, "10" would come before "9", so this also shows that numbers are compared by value.
test('senders come as they first appear, numbers before them and nobody last', () => {
  const senders = [undefined, 'otto', '10', 'vera', '9', 'otto'];
  const { groups, doubles } = whatToShow(
    senders.map((sender) => trade(sender, '1')),
    [],
  );
  expect(groups.map((group) => group.map(({ senderUserId }) => senderUserId))).toEqual([
    ['9'],
    ['10'],
    ['otto', 'otto'],
    ['vera'],
    [undefined],
  ]);
  expect(doubles).toEqual([]);
});

test('tiles stand by their ids, and add up the copies of their trades', () => {
  // The amounts are 1 to 5 in this order, so card 9 has 2 + 5 = 7 copies.
  const queue = ['10', '9', 'a7', '2', '9'].map((card, at) => trade('vera', card, at + 1));
  const [tiles] = pagesOf(whatToShow(queue, []).groups[0]);
  expect(tiles.map(({ cardId, totalNr }) => `${cardId}x${totalNr}`)).toEqual([
    '2x4',
    '9x7',
    '10x1',
    'a7x3',
  ]);
});

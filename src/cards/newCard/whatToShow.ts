import { readCopy } from '../state/records';
import type { QueueEntry } from '../state/selectors';

export type NewCard = QueueEntry & { sn: number };

const isFetched = ({ type }: QueueEntry) => type === 'newCard';

/**
 * Cards and senders are sorted by this. Ids that are whole numbers come first, in order. The others
 * stay in the order that they have.
 */
const rankOf = (id: string) => (/^(0|[1-9]\d*)$/.test(id) ? Number(id) : Number.MAX_VALUE);

/**
 * Takes the serial number out of the `cardId` of a card without a description. Such a card counts
 * as one that the viewer hasn't seen.
 */
function withBareId(entry: QueueEntry): NewCard {
  const { id, sn } = readCopy(entry.cardId);
  return { sn, isNew: true, ...entry, cardId: id };
}

const firstOfEach = (cards: NewCard[]) =>
  cards.filter(({ cardId }, at) => cards.findIndex((card) => card.cardId === cardId) === at);

/** The trades grouped by sender. Those without a sender come last, in one group. */
function bySender(trades: NewCard[]): NewCard[][] {
  const senders = [...new Set(trades.flatMap(({ senderUserId }) => senderUserId || []))];
  return [...senders.sort((one, other) => rankOf(one) - rankOf(other)), '']
    .map((sender) => trades.filter(({ senderUserId = '' }) => senderUserId === sender))
    .filter((group) => group.length);
}

/**
 * Sorts the new cards into steps: the groups of trades, the bonus card, the new cards one by one,
 * and the doubles together. `history` has the cards whose button was pressed; more copies of them
 * are doubles.
 */
export function whatToShow(queue: QueueEntry[], history: string[]) {
  const cards = queue.filter(isFetched).map(withBareId);
  const unseen = firstOfEach(cards).filter(({ cardId }) => !history.includes(cardId));
  const bonus = unseen.find(({ isBonus }) => isBonus);
  const oneByOne = unseen.filter((card) => card.isNew && card !== bonus);
  const doubles = cards.filter((card) => card !== bonus && !oneByOne.includes(card));
  const groups = bySender(queue.filter((entry) => !isFetched(entry)).map(withBareId));
  return { groups, bonus, oneByOne, doubles };
}

const TILES_ON_A_PAGE = 9;

const copiesOf = (cards: NewCard[], id: string) =>
  cards.reduce((sum, { cardId, amount = 0 }) => sum + (cardId === id ? amount : 0), 0);

/** One tile for each card, sorted by id. `totalNr` is the number of copies from trades. */
export function pagesOf(cards: NewCard[]): (NewCard & { totalNr: number })[][] {
  const tiles = firstOfEach(cards)
    .sort((one, other) => rankOf(one.cardId) - rankOf(other.cardId))
    .map((card) => ({ ...card, totalNr: copiesOf(cards, card.cardId) }));
  return Array.from({ length: Math.ceil(tiles.length / TILES_ON_A_PAGE) }, (_, page) =>
    tiles.slice(page * TILES_ON_A_PAGE, (page + 1) * TILES_ON_A_PAGE),
  );
}

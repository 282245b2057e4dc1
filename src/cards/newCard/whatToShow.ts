import { readCopy } from '../state/records';
import type { QueueEntry } from '../state/selectors';

export type NewCard = QueueEntry & { sn: number };

const isFetched = ({ type }: QueueEntry) => type === 'newCard';

/**
 * Cards and senders are sorted by this number. Ids that are whole numbers come first, from the
 * lowest up. All others keep their order.
 */
const rankOf = (id: string) => (/^(0|[1-9]\d*)$/.test(id) ? Number(id) : Number.MAX_VALUE);

/**
 * Splits a `cardId` that still has the serial number (see `QueueEntry`). Such an entry has no
 * `isNew` yet, and counts as new.
 */
function withBareId(entry: QueueEntry): NewCard {
  const { id, sn } = readCopy(entry.cardId);
  return { sn, isNew: true, ...entry, cardId: id };
}

const firstOfEach = (cards: NewCard[]) =>
  cards.filter(({ cardId }, at) => cards.findIndex((card) => card.cardId === cardId) === at);

/** Trades without a sender come last, in one group. */
function bySender(trades: NewCard[]): NewCard[][] {
  const senders = [...new Set(trades.flatMap(({ senderUserId }) => senderUserId || []))];
  return [...senders.sort((one, other) => rankOf(one) - rankOf(other)), '']
    .map((sender) => trades.filter(({ senderUserId = '' }) => senderUserId === sender))
    .filter((group) => group.length);
}

/**
 * Sorts the new cards into steps: first the trades by sender, then the bonus card, then one by one
 * the cards that the viewer didn't have. All others are doubles, and come together. `history` has
 * the cards of earlier steps: further copies of these are doubles too.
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

/**
 * The tiles of each page: one for each card, sorted by id. For trades, `totalNr` is how many copies
 * of the card they bring. For fetched cards it is 0, because they have no `amount`.
 */
export function pagesOf(cards: NewCard[]): (NewCard & { totalNr: number })[][] {
  const tiles = firstOfEach(cards)
    .sort((one, other) => rankOf(one.cardId) - rankOf(other.cardId))
    .map((card) => ({ ...card, totalNr: copiesOf(cards, card.cardId) }));
  return Array.from({ length: Math.ceil(tiles.length / TILES_ON_A_PAGE) }, (_, page) =>
    tiles.slice(page * TILES_ON_A_PAGE, (page + 1) * TILES_ON_A_PAGE),
  );
}

import { readCopy } from '../state/records';
import type { QueueEntry } from '../state/selectors';

export type NewCard = QueueEntry & { sn: number };

const isFetched = ({ type }: QueueEntry) => type === 'newCard';

/** Ids that are whole numbers stand first, ascending. The others keep their order. */
const rankOf = (id: string) => (/^(0|[1-9]\d*)$/.test(id) ? Number(id) : Number.MAX_VALUE);

/** A card that nobody has described can't have been seen before. */
function withBareId(entry: QueueEntry): NewCard {
  const { id, sn } = readCopy(entry.cardId);
  return { sn, isNew: true, ...entry, cardId: id };
}

const firstOfEach = (cards: NewCard[]) =>
  cards.filter(({ cardId }, at) => cards.findIndex((card) => card.cardId === cardId) === at);

/** The trades of one sender at a time; those that have none come last, together. */
function bySender(trades: NewCard[]): NewCard[][] {
  const senders = [...new Set(trades.flatMap(({ senderUserId }) => senderUserId || []))];
  return [...senders.sort((one, other) => rankOf(one) - rankOf(other)), '']
    .map((sender) => trades.filter(({ senderUserId = '' }) => senderUserId === sender))
    .filter((group) => group.length);
}

/**
 * Parts the queue into what is shown in turn: the groups of trades, the bonus card, the new cards
 * one by one, and the doubles together. `history` has the cards whose button was pressed; a further
 * copy is a double.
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

/** One tile for each card, by their ids. Its `totalNr` counts the copies that trades bring. */
export function pagesOf(cards: NewCard[]): (NewCard & { totalNr: number })[][] {
  const tiles = firstOfEach(cards)
    .sort((one, other) => rankOf(one.cardId) - rankOf(other.cardId))
    .map((card) => ({ ...card, totalNr: copiesOf(cards, card.cardId) }));
  return Array.from({ length: Math.ceil(tiles.length / TILES_ON_A_PAGE) }, (_, page) =>
    tiles.slice(page * TILES_ON_A_PAGE, (page + 1) * TILES_ON_A_PAGE),
  );
}

import type { RootState } from '@/core/store/RootState';
import { readCopy } from '../state/records';
import { getNewCards, type QueueEntry } from '../state/selectors';

export type NewCard = QueueEntry & { sn: number };

const isFetched = ({ type }: QueueEntry) => type === 'newCard';

export const hasCardsToShow = (state: RootState) => getNewCards(state).newCards.some(isFetched);

/** A card that nobody has described can't have been seen before. */
function withBareId(entry: QueueEntry): NewCard {
  const { id, sn } = readCopy(entry.cardId);
  return { sn, isNew: true, ...entry, cardId: id };
}

const firstOfEach = (cards: NewCard[]) =>
  cards.filter(({ cardId }, at) => cards.findIndex((card) => card.cardId === cardId) === at);

/**
 * Parts the queue into what is shown in turn: the bonus card, the new cards one by one, and the
 * doubles together. `history` has the cards whose button was pressed; a further copy is a double.
 */
export function whatToShow(queue: QueueEntry[], history: string[]) {
  const cards = queue.filter(isFetched).map(withBareId);
  const unseen = firstOfEach(cards).filter(({ cardId }) => !history.includes(cardId));
  const bonus = unseen.find(({ isBonus }) => isBonus);
  const oneByOne = unseen.filter((card) => card.isNew && card !== bonus);
  const doubles = cards.filter((card) => card !== bonus && !oneByOne.includes(card));
  return { bonus, oneByOne, doubles };
}

const TILES_ON_A_PAGE = 9;

const rankOf = ({ cardId }: NewCard) =>
  /^(0|[1-9]\d*)$/.test(cardId) ? Number(cardId) : Number.MAX_VALUE;

/** One tile for each card: by their ids, and those whose id is no number last. */
export function pagesOf(doubles: NewCard[]): NewCard[][] {
  const tiles = firstOfEach(doubles).sort((one, other) => rankOf(one) - rankOf(other));
  return Array.from({ length: Math.ceil(tiles.length / TILES_ON_A_PAGE) }, (_, page) =>
    tiles.slice(page * TILES_ON_A_PAGE, (page + 1) * TILES_ON_A_PAGE),
  );
}

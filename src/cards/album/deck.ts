import { checkAlbumLoaded, isOwned, listedCopies, type AlbumCard } from '../state/selectors';

/**
 * One card of the stack: a copy with a serial number, or the pile of all others, whose serial is 0.
 */
export interface Copy {
  key: string;
  card: AlbumCard;
  sn: number;
}

export const deckOf = (cards: AlbumCard[]): Copy[] =>
  cards.filter(isOwned).flatMap((card) => {
    const serials = [...new Set(card.sn)].filter((sn) => sn > 0);
    if (card.unNumbered > 0) serials.push(0);
    return serials.map((sn) => ({ key: `${card.id}:${sn}`, card, sn }));
  });

/**
 * The stack opens at the copy with this serial number, or else at the first copy of the card, or
 * else at the first of all.
 */
export function startOf(deck: Copy[], id: string, sn?: string): number {
  const exact = deck.findIndex((copy) => copy.card.id === id && copy.sn === Number(sn));
  return exact >= 0
    ? exact
    : Math.max(
        0,
        deck.findIndex(({ card }) => card.id === id),
      );
}

/** Whether the album's serial numbers must be fetched before the stack can start at this card. */
export function needsRows(cards: AlbumCard[], id: string | null): boolean {
  const pressed = cards.find((card) => card.id === id);
  if (pressed && (!pressed.sn || listedCopies(pressed) !== pressed.total)) return true;
  // Check each card alone. In a sum over the album, a missing serial number of one card and a
  // surplus one of another would cancel out.
  return cards.some((card) => !checkAlbumLoaded([card]));
}

/**
 * Which copy is on top of the stack. Its index alone wouldn't tell: when serial numbers are loaded,
 * more copies come before it.
 */
export interface Place {
  top: string;
  /** The copy under `top`, which may take its place if `top` is gone. */
  below: string;
  /**
   * The keys of all copies of the top card. A copy whose key isn't among them is new. Empty while
   * the card's serial numbers aren't known.
   */
  alike: string;
}

const copiesOf = (deck: Copy[], id: string) => deck.filter(({ card }) => card.id === id);

export function placeAt(deck: Copy[], index: number): Place {
  const { key, card } = deck[index % deck.length];
  const isKnown = listedCopies(card) === card.total;
  return {
    top: key,
    below: deck[(index + 1) % deck.length].key,
    alike: isKnown
      ? copiesOf(deck, card.id)
          .map((copy) => copy.key)
          .join(' ')
      : '',
  };
}

/**
 * Finds the copy to show on top after the deck has changed. The first of these that exists counts:
 * a new copy of the top card (such as a gold card just made), the copy that was on top, another
 * copy of its card, the next card.
 */
export function indexOf(deck: Copy[], { top, below, alike }: Place): number {
  const find = (wanted: string) => deck.findIndex(({ key }) => key === wanted);
  const [id] = top.split(':');
  const left = copiesOf(deck, id).map(({ key }) => key);
  const added = alike ? left.find((key) => !alike.split(' ').includes(key)) : undefined;
  const next = below.startsWith(`${id}:`) ? below : (left.at(-1) ?? below);
  return Math.max(
    0,
    [added, top, next, below].map((key) => find(key ?? '')).find((at) => at >= 0) ?? 0,
  );
}

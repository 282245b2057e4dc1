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

/** Where the stack starts: at this copy, or at the card's first one, or at the first card. */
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
  // Check each card. In the sum of the album, missing serial numbers of one card could hide that
  // another has too many.
  return cards.some((card) => !checkAlbumLoaded([card]));
}

/**
 * The top of the stack, by copy and not by index, because loaded serial numbers add copies before
 * it.
 */
export interface Place {
  top: string;
  /** The copy below, which comes to the top if this one is gone. */
  below: string;
  /**
   * The keys of all copies of the card on top, by which a new copy is noticed. Empty while its
   * serial numbers aren't known.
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
 * Where the top of the stack is after the deck has changed: at a new copy of the same card, such as
 * a gold card just made, or else at the same copy, or else at the next one.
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

import { checkAlbumLoaded, isOwned, listedCopies, type AlbumCard } from '../state/selectors';

/** One card of the deck: a numbered copy or, with the serial 0, the pile of all the others. */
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

/** That very copy, else the card's first one, else the first of the deck. */
export function startOf(deck: Copy[], id: string, sn?: string): number {
  const exact = deck.findIndex((copy) => copy.card.id === id && copy.sn === Number(sn));
  return exact >= 0
    ? exact
    : Math.max(
        0,
        deck.findIndex(({ card }) => card.id === id),
      );
}

/** Whether the album's serials must be asked for, before the stack can be trusted at this card. */
export function needsRows(cards: AlbumCard[], id: string | null): boolean {
  const pressed = cards.find((card) => card.id === id);
  if (pressed && (!pressed.sn || listedCopies(pressed) !== pressed.total)) return true;
  // Card by card: in the album's sum, serials that aren't known yet would hide one that is gone.
  return cards.some((card) => !checkAlbumLoaded([card]));
}

/** The deck's top is kept by its copy, since rows that arrive put others in front of it. */
export interface Place {
  top: string;
  /** Takes over when the top copy is gone. */
  below: string;
}

export const placeAt = (deck: Copy[], index: number): Place => ({
  top: deck[index % deck.length].key,
  below: deck[(index + 1) % deck.length].key,
});

export function indexOf(deck: Copy[], { top, below }: Place): number {
  const find = (wanted: string) => deck.findIndex(({ key }) => key === wanted);
  return find(top) >= 0 ? find(top) : Math.max(0, find(below));
}

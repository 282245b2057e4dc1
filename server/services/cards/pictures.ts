/*
 * Picks what to draw from the file name alone: a side of the theme, an album's cover or one card.
 * The patterns must fit the names that the catalogue writes into its files. A name that fits none
 * gives `undefined`.
 */
import { cardBack, cardFront } from '../../../art/cards/frames';
import { servedLook } from '../../../art/cards/looks';
import { artist, ensemble } from '../../../art/portraits/acts';
import { orderPortrait } from '../../../art/portraits/orderPortrait';
import type { Drawing } from '../../wire/pictureCall';
import { findAlbum } from './catalogue';

const ON_COVER = 3;

/** The picture of a card, of an album's cover or of the card theme, by its file name. */
export function cardPicture(name: string): Drawing {
  if (name === 'theme17_front-1.png') return cardFront(servedLook);
  if (name === 'theme17_back-1.png') return cardBack(servedLook);

  const covered = findAlbum(/^album(\d+)-1\.jpg$/.exec(name)?.[1]);
  if (covered) {
    const faces = covered.cards.slice(0, ON_COVER).map(({ face }) => face);
    return orderPortrait(ensemble(faces, covered.pictures, (covered.id % 7) + 1), 'cover', 400);
  }

  // The last two digits are the card's number and those before them the album's: "1101_big-1.jpg"
  // is card 1 of album 11. Number 00 leads to index -1, where there is no card.
  const [, albumId, number, size] = /^(\d+)(\d\d)_(big|thumb)-1\.jpg$/.exec(name) ?? [];
  const album = findAlbum(albumId);
  const card = album?.cards[Number(number) - 1];
  if (!album || !card) return undefined;
  const act = artist(card.face, album.pictures);
  return size === 'big'
    ? orderPortrait(act, 'collectible', 640)
    : orderPortrait(act, 'square', 246);
}

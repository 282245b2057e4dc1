/*
 * Joins the pieces of each area into the one list that the gallery shows before those of its
 * caller. The order of the spreads is the order on the page.
 */
import { controlPieces } from './controlPieces';
import { listPieces } from './listPieces';
import { loosePieces } from './loosePieces';
import type { Piece } from './Piece';
import { picturePieces } from './picturePieces';
import { textPieces } from './textPieces';
import { themePieces } from './themePieces';
import { userPieces } from './userPieces';

export const kitPieces: Piece[] = [
  ...textPieces,
  ...controlPieces,
  ...picturePieces,
  ...themePieces,
  ...userPieces,
  ...listPieces,
  ...loosePieces,
];

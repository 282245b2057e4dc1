/*
 * Joins the lists of text, control, picture, theme, user and loose pieces into one array, in the
 * order in which they are spread.
 */
import { controlPieces } from './controlPieces';
import { loosePieces } from './loosePieces';
import type { Piece } from './Piece';
import { picturePieces } from './picturePieces';
import { textPieces } from './textPieces';
import { themePieces } from './themePieces';
import { userPieces } from './userPieces';

export const pieces: Piece[] = [
  ...textPieces,
  ...controlPieces,
  ...picturePieces,
  ...themePieces,
  ...userPieces,
  ...loosePieces,
];

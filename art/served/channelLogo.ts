/*
 * Builds a white heart with the letters TV beside it as one drawing, twice as many pixels wide as
 * its own units.
 */
import { heart, HEART_WIDTH } from '../brand/heart';
import { widthOf, word } from '../brand/wordmark';
import { drawing } from '../tools/drawing';
import { facet, place } from '../tools/svg';

const [WIDTH, HEIGHT] = [192, 108];
const WHITES = ['#dcdcdc', '#e8e8e8', '#f4f4f4', '#ffffff'];

/** The logo of the live TV, for a corner of its picture. */
export function channelLogo(): string {
  // `shade` is used as an index, so it must be from 0 to 3.
  const sign = heart.map(({ points, shade }) => facet(points, WHITES[shade])).join('');
  return drawing(
    [WIDTH, HEIGHT],
    2 * WIDTH,
    place(4, 16, 86 / HEART_WIDTH, sign) +
      place(WIDTH - 8 - widthOf('TV') * 0.44, 30, 0.44, word('TV', '#ffffff', 24)),
  );
}

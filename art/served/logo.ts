/*
 * Builds the logo for a season's cover: a heart with the season's number on it and the contest's
 * name below. Apart from a shade that darkens the lower half, the page stays transparent, so a
 * picture can show through. The parts are placed from the upper edge of the heart, and the later
 * ones are painted over the earlier.
 */
import { brandColours } from '../brand/brandHeart';
import { heart, HEART_HEIGHT, HEART_WIDTH } from '../brand/heart';
import { wordmark, WORDMARK_WIDTH } from '../brand/wordmark';
import { drawing } from '../tools/drawing';
import { facet, place } from '../tools/svg';

const [WIDTH, HEIGHT] = [600, 840];

/** Digits as lines in a field of 60 x 100, in the style of the contest's name. */
const DIGITS = [
  'M30 0A30 30 0 0 0 0 30V70A30 30 0 0 0 60 70V30A30 30 0 0 0 30 0z',
  'M12 18L34 0V100',
  'M2 24A28 26 0 1 1 50 44L2 100H60',
  'M4 0H56L28 38A31 31 0 1 1 2 84',
  'M44 100V0L0 70H60',
  'M54 0H10L6 44A32 30 0 1 1 2 86',
  'M44 0L8 54A30 30 0 1 0 30 40',
  'M0 0H58L20 100',
  'M30 46A23 23 0 1 1 30.1 46A27 27 0 1 1 30 46z',
  'M16 100L52 46A30 30 0 1 0 30 60',
];
/**
 * A digit is up to 60 wide, so the step leaves 24 between two fields. The stroke of 20 takes 10
 * from both sides, and 4 stay free.
 */
const DIGIT_STEP = 84;

/**
 * Each character is used as an index into `DIGITS`, so the number must be whole and not negative.
 * A minus sign or a point has no path there.
 */
const numeral = (number: number) =>
  [...String(number)]
    .map(
      (digit, index) =>
        `<path transform="translate(${index * DIGIT_STEP} 0)" d="${DIGITS[Number(digit)]}" fill="none" ` +
        `stroke="#ffffff" stroke-width="20" stroke-linecap="round" stroke-linejoin="round"/>`,
    )
    .join('');

/** The contest's logo with the number of a season, for the season's cover. */
export function logo(season: number, pixels: number): string {
  const top = 578;
  const sign = heart.map(({ points }, index) => facet(points, brandColours[index])).join('');
  const [heartScale, nameScale, digitScale] = [0.2, 0.64, 0.56];
  // The last digit counts with its width and not with a step. Season 12 gives 84 + 60 = 144, or
  // 80.64 after scaling, and so starts at x 259.68.
  const numeralWidth = (String(season).length - 1) * DIGIT_STEP + 60;
  const shade =
    `<linearGradient id="shade" x2="0" y2="1"><stop offset=".5" stop-opacity="0"/>` +
    `<stop offset="1" stop-opacity=".75"/></linearGradient>` +
    `<path d="M0 0H${WIDTH}V${HEIGHT}H0z" fill="url(#shade)"/>`;
  return drawing(
    [WIDTH, HEIGHT],
    pixels,
    shade +
      place((WIDTH - HEART_WIDTH * heartScale) / 2, top, heartScale, sign) +
      place(
        (WIDTH - numeralWidth * digitScale) / 2,
        top + HEART_HEIGHT * heartScale * 0.46 - 50 * digitScale,
        digitScale,
        numeral(season),
      ) +
      place((WIDTH - WORDMARK_WIDTH * nameScale) / 2, 724, nameScale, wordmark('#ffffff')),
  );
}

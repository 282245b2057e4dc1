import { place } from '../tools/svg';

const DIGITS: Record<number, string> = {
  0: 'M-13 -9A13 13 0 0 1 13 -9V9A13 13 0 0 1 -13 9Z',
  1: 'M-9 -13L3 -22V22',
  2: 'M-13 -11A13 12.5 0 0 1 13 -9C13 2 -8 11 -13 22H14',
  3: 'M-13 -22H12L-1 -5A13.5 13.5 0 1 1 -14 13',
  4: 'M7 22V-22L-15 10H15',
  5: 'M11 -22H-9L-11 -3A13 13 0 1 1 -13 14',
  6: 'M5 -22L-11 2M-13 9A13 13 0 1 1 13 9A13 13 0 1 1 -13 9',
  7: 'M-13 -22H13L-4 22',
  8: 'M0 -2A10 10 0 1 1 0 -22A10 10 0 1 1 0 -2A12.5 12 0 1 0 0 22A12.5 12 0 1 0 0 -2',
  9: 'M-5 22L11 -2M13 -9A13 13 0 1 1 -13 -9A13 13 0 1 1 13 -9',
};

/** A digit in the style of the contest's name, 44 high, with its middle at 0,0. */
export const digit = (value: number, colour: string, pen = 9) =>
  `<path d="${DIGITS[value]}" fill="none" stroke="${colour}" stroke-width="${pen}" ` +
  'stroke-linecap="round" stroke-linejoin="round"/>';

export const DIGIT_STEP = 38;

/** A number in such digits, with its middle at 0,0. */
export const numeral = (value: number, colour: string, pen = 9) =>
  [...String(value)]
    .map((one, at, all) =>
      place((at - (all.length - 1) / 2) * DIGIT_STEP, 0, 1, digit(Number(one), colour, pen)),
    )
    .join('');

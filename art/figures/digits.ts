const DIGITS: Record<number, string> = {
  1: 'M-9 -13L3 -22V22',
  2: 'M-13 -11A13 12.5 0 0 1 13 -9C13 2 -8 11 -13 22H14',
  3: 'M-13 -22H12L-1 -5A13.5 13.5 0 1 1 -14 13',
  4: 'M7 22V-22L-15 10H15',
  5: 'M11 -22H-9L-11 -3A13 13 0 1 1 -13 14',
};

/** A digit in the wordmark's hand, 44 high about its middle. */
export const digit = (value: number, colour: string, pen = 9) =>
  `<path d="${DIGITS[value]}" fill="none" stroke="${colour}" stroke-width="${pen}" ` +
  'stroke-linecap="round" stroke-linejoin="round"/>';

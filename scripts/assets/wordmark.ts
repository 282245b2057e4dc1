/**
 * Sets eight stroked letters side by side, each drawn from its own left edge. The widths add up to
 * 508 and seven gaps to 266, so `WORDMARK_WIDTH` is 774. It leaves out the pen, whose round ends
 * reach 10 further on each side.
 */
const LETTERS: [width: number, path: string][] = [
  [62, 'M0 0V100M58 0L8 52M24 37L62 100'],
  [78, 'M0 0L39 100L78 0'],
  [0, 'M0 0V100'],
  [64, 'M0 100V0L64 100V0'],
  [66, 'M0 0H66M33 0V100'],
  [100, 'M50 0A50 50 0 1 0 50 100A50 50 0 1 0 50 0z'],
  [60, 'M0 100V0H30A28 28 0 0 1 30 56H0M32 56L60 100'],
  [78, 'M0 100L39 0L78 100'],
];
const GAP = 38;
const PEN = 20;

export const WORDMARK_WIDTH =
  LETTERS.reduce((sum, [width]) => sum + width, 0) + GAP * (LETTERS.length - 1);

/** The contest's name in drawn capitals, 100 high; `styleOf` may move or tint each letter. */
export function wordmark(colour: string, styleOf: (letter: number) => string = () => ''): string {
  let x = 0;
  return LETTERS.map(([width, path], index) => {
    // Two elements, so that a `transform` from `styleOf` adds to the letter's shift and doesn't
    // replace it.
    const letter =
      `<g ${styleOf(index)}><path transform="translate(${x} 0)" d="${path}" fill="none" ` +
      `stroke="${colour}" stroke-width="${PEN}" stroke-linecap="round" stroke-linejoin="round"/></g>`;
    x += width + GAP;
    return letter;
  }).join('');
}

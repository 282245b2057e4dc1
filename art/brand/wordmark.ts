/**
 * Draws words as SVG strokes from a small table of capitals. Each path runs along the middle of
 * the pen, so widths leave out the stroke, which reaches half a pen further on every side. A
 * character without an entry here throws.
 */
const LETTERS: Record<string, [width: number, path: string]> = {
  K: [62, 'M0 0V100M58 0L8 52M24 37L62 100'],
  V: [78, 'M0 0L39 100L78 0'],
  I: [0, 'M0 0V100'],
  N: [64, 'M0 100V0L64 100V0'],
  T: [66, 'M0 0H66M33 0V100'],
  O: [100, 'M50 0A50 50 0 1 0 50 100A50 50 0 1 0 50 0z'],
  R: [60, 'M0 100V0H30A28 28 0 0 1 30 56H0M32 56L60 100'],
  A: [78, 'M0 100L39 0L78 100'],
  Q: [100, 'M50 0A50 50 0 1 0 50 100A50 50 0 1 0 50 0zM62 66L100 104'],
  U: [68, 'M0 0V66A34 34 0 0 0 68 66V0'],
  Z: [64, 'M2 0H64L0 100H64'],
  B: [58, 'M0 0V100H31A27 27 0 0 0 31 46H0M31 46A23 23 0 0 0 28 0H0'],
};
const GAP = 38;
const PEN = 20;

/**
 * The gap counts only between letters: KVINTORA gives 508 + 7 × 38 = 774.
 */
export const widthOf = (text: string): number =>
  [...text].reduce((sum, letter) => sum + LETTERS[letter][0], 0) + GAP * (text.length - 1);

/** A word in drawn capitals, 100 high. `styleOf` may move or colour each letter. */
export function word(
  text: string,
  colour: string,
  pen = PEN,
  styleOf: (letter: number) => string = () => '',
): string {
  let x = 0;
  return [...text]
    .map((name, index) => {
      const [width, path] = LETTERS[name];
      // The style sits on an outer group, so a transform in it adds to the letter's own shift
      // instead of replacing it.
      const letter =
        `<g ${styleOf(index)}><path transform="translate(${x} 0)" d="${path}" fill="none" ` +
        `stroke="${colour}" stroke-width="${pen}" stroke-linecap="round" stroke-linejoin="round"/></g>`;
      x += width + GAP;
      return letter;
    })
    .join('');
}

const NAME = 'KVINTORA';
export const WORDMARK_WIDTH = widthOf(NAME);

export const wordmark = (colour: string, styleOf?: (letter: number) => string): string =>
  word(NAME, colour, PEN, styleOf);

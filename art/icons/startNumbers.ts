/*
 * Takes the numbers' outlines from a font face, scaled so that an 8 fills the height given here,
 * and writes them as path strings.
 */
import { readFileSync } from 'node:fs';

import { parse } from 'opentype.js';

const FACE = '@expo-google-fonts/figtree/900Black/Figtree_900Black.ttf';
const TOP = 96;
const HEIGHT = 832;
const MARGIN = 48;

/** The outlines of the start numbers 1 to 30 in the app's boldest font. y grows downwards. */
export function startNumbers(): { name: string; advance: number; path: string }[] {
  const file = readFileSync(require.resolve(FACE));
  // The copy has a buffer of its own that starts at the file's first byte, while a Node Buffer may
  // be a view into a larger one.
  const face = parse(new Uint8Array(file).buffer);
  const eight = face.getPath('8', 0, 0, 1024).getBoundingBox();
  const size = (1024 * HEIGHT) / (eight.y2 - eight.y1);
  // If the 8 reached from -700 to 0, size would be about 1217 and the baseline 96 + 832 = 928.
  const baseline = TOP - (eight.y1 * size) / 1024;

  return Array.from({ length: 30 }, (_, index) => {
    const text = String(index + 1);
    // Measured at x 0 first, as the shift to the margin needs x1.
    const { x1, x2 } = face.getPath(text, 0, baseline, size).getBoundingBox();
    return {
      name: `nr${text}`,
      advance: Math.round(x2 - x1 + 2 * MARGIN),
      path: face
        .getPath(text, MARGIN - x1, baseline, size)
        .commands.map(({ type, x1: cx, y1: cy, x, y }) =>
          [type, ...[cx, cy, x, y].filter((n) => n !== undefined).map((n) => n.toFixed(1))].join(
            ' ',
          ),
        )
        .join(''),
    };
  });
}

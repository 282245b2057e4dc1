/*
 * Builds one side of the glasses from thin rods and mirrors it by the sign of side: a rim, the bar
 * to the ear and half the bridge. Dark glasses also get lenses.
 */
import { ring, rod } from './solids';
import type { Face, Vec } from './space';

const FRAME = '#1B1D3E';

/** Round glasses for reading, or dark ones for the stage. */
export const glasses = (areDark: boolean, frame = FRAME): Face[] =>
  [1, -1].flatMap((side) => {
    const middle: Vec = [side * 0.31, -0.01, 0.84];
    // The ring lies flat, so its z serves as the rim's y. The outer edge goes back, by 0.07 at x
    // 0.225.
    const rim = ring(0, 0.225, 0.2, 0, 8).map(([x, , y]): Vec => [
      middle[0] + x,
      middle[1] + y,
      middle[2] - side * x * 0.31,
    ]);
    const after = (index: number) => rim[(index + 1) % rim.length];
    // The last three of the eight triangles are lighter, like a reflection.
    const lens = rim.map((corner, index): Face => ({
      corners: [middle, corner, after(index)],
      colour: index > 4 ? '#4A4F86' : FRAME,
    }));
    return [
      ...rim.flatMap((corner, index) => rod(corner, after(index), [0.026, 0.026], frame, 4)),
      ...(areDark ? lens : []),
      ...rod([side * 0.53, 0.03, 0.76], [side * 0.72, 0.05, 0], [0.024, 0.024], frame, 4),
      ...rod([0, 0.03, 0.86], [side * 0.1, 0.02, 0.86], [0.024, 0.024], frame, 4),
    ];
  });

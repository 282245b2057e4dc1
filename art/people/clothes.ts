/*
 * Turns a choice of garment into what the body needs: a function that colours the torso, colours
 * for the arms, and triangles that lie on the chest. The strips take their depth from the chest
 * and add a small lift, so that they lie in front of the torso. Heights are negative and fall from
 * the neck down. The colour function draws from chance while the torso is being built, so the
 * order of its calls affects the shades.
 */
import { tinted } from '../brand/palette';
import type { Chance } from '../tools/random';
import { chest } from './body';
import { ring } from './solids';
import { tube, type Face, type Vec } from './space';

export interface Clothes {
  garment: 'tee' | 'shirt' | 'jacket' | 'vest' | 'knit' | 'dress' | 'glitter' | 'stripes';
  colour: string;
  /**
   * The cloth under an open jacket or vest, the sleeves of a vest, the sparkles of glitter, or
   * every other stripe.
   */
  second: string;
}

interface Worn {
  /** The colour at a point of the torso. */
  cloth: (middle: Vec) => string;
  sleeve: string;
  /**
   * From the elbow to the hand. With the skin's colour here, the sleeve ends at the elbow.
   */
  forearm: string;
  /** What lies on the torso. */
  details: Face[];
}

const collar = (top: number, bottom: number, radius: number, colour: string): Face[] => {
  // Tilts the ring: it dips where z is in front of -0.19 and rises behind. At z 0.27 it sinks by
  // 0.11 * 0.46, about 0.05.
  const around = (y: number, reach: number) =>
    ring(y, reach, reach * 0.92, -0.19, 14).map(([x, , z]): Vec => [x, y - 0.11 * (z + 0.19), z]);
  // The first two rings share a height and differ in width, which gives the upper edge its
  // thickness.
  const rings = [around(top, radius * 0.86), around(top, radius), around(bottom, radius * 1.22)];
  return tube(rings, () => colour);
};

/** Heights from the neck to the lowest button, and the width of the lapels there. */
const FRONT: readonly (readonly [y: number, lapel: number])[] = [
  [-1.42, 0.12],
  [-1.6, 0.26],
  [-1.85, 0.36],
  [-2.1, 0.34],
  [-2.4, 0.26],
  [-2.7, 0.16],
  [-3, 0.04],
];
/**
 * Half the width of the opening: about 0.45 at -1.42, and 0.01 at -3. Below -3.05 it would turn
 * negative, so the rows have to stay above that.
 */
const openTo = (y: number) => 0.275 * (y + 3.05);

/** Cloth on the chest between two lines. */
function strip(
  shoulders: number,
  lift: number,
  colour: string,
  edges: (y: number, lapel: number) => readonly [from: number, to: number],
): Face[] {
  const rows = FRONT.map(([y, lapel]) =>
    edges(y, lapel).map((x): Vec => [x, y, chest(x, y, shoulders) + lift]),
  );
  // Without the first row, index points to the row above. Seven rows make six pairs, each of two
  // triangles.
  return rows.slice(1).flatMap(([left, right], index): Face[] => {
    const [above, aboveRight] = rows[index];
    return [
      { corners: [above, aboveRight, right], colour },
      { corners: [above, right, left], colour },
    ];
  });
}

/**
 * The inner cloth consists of two strips that meet at x 0, as a single flat one would cut through
 * the curve of the chest. The lapels are lifted higher and begin at 0.96 of the opening, so they
 * overlap its edge.
 */
const jacketFront = (shoulders: number, { colour, second }: Clothes): Face[] => [
  ...strip(shoulders, 0.05, second, (y) => [-openTo(y), 0]),
  ...strip(shoulders, 0.05, second, (y) => [0, openTo(y)]),
  ...[1, -1].flatMap((side) =>
    strip(shoulders, 0.09, tinted(colour, 0.14), (y, lapel) => [
      side * openTo(y) * 0.96,
      side * (openTo(y) + lapel),
    ]),
  ),
  ...collar(-1.12, -1.42, 0.5, second),
];

/**
 * Straps run from 0.56 to 0.88 on both sides of the middle.
 */
const isStrap = (x: number, y: number) => y < -1.5 && Math.abs(Math.abs(x) - 0.72) < 0.16;

/** Clothes for shoulders of this width. */
export function dressed(clothes: Clothes, skin: string, shoulders: number, chance: Chance): Worn {
  const { garment, colour, second } = clothes;
  // Each call draws a new shade, so neighbouring triangles look like folds. For a chance from 0 to
  // 1, the usual depth tints by -0.05 to 0.05.
  const folded = (cloth: string, depth = 0.1) => tinted(cloth, (chance() - 0.5) * depth);
  const plain: Worn = {
    cloth: () => folded(colour),
    sleeve: colour,
    forearm: colour,
    details: [],
  };
  switch (garment) {
    case 'tee':
      // Above -1.5 the neckline shows plain skin, which takes no draw from chance.
      return { ...plain, cloth: ([, y]) => (y > -1.5 ? skin : folded(colour)), forearm: skin };
    case 'shirt': {
      const buttons = strip(shoulders, 0.04, tinted(colour, 0.2), () => [-0.06, 0.06]);
      return {
        ...plain,
        details: [...collar(-1.1, -1.44, 0.52, tinted(colour, 0.18)), ...buttons],
      };
    }
    case 'jacket':
      return { ...plain, details: jacketFront(shoulders, clothes) };
    case 'vest':
      return {
        ...plain,
        sleeve: second,
        forearm: second,
        details: jacketFront(shoulders, clothes),
      };
    case 'knit':
      return {
        ...plain,
        details: [
          ...collar(-1, -1.4, 0.46, colour),
          ...collar(-1.16, -1.46, 0.52, tinted(colour, 0.1)),
        ],
      };
    case 'dress':
      return {
        ...plain,
        cloth: ([x, y]) => (y > -2.12 && !isStrap(x, y) ? skin : folded(colour)),
        sleeve: skin,
        forearm: skin,
      };
    case 'glitter':
      return {
        ...plain,
        // Draws twice for each triangle: first for the colour, then for its shade.
        cloth: () => (chance() < 0.3 ? folded(second, 0.3) : folded(colour, 0.5)),
      };
    case 'stripes':
      return {
        ...plain,
        // A stripe is 1 / 2.6, about 0.38, high: -1.3 gives 3 and the second colour, -1.6 gives 4
        // and the main one. The minus sign keeps the remainder at 0 or 1.
        cloth: ([, y]) => folded(Math.floor(-y * 2.6) % 2 ? second : colour),
        forearm: second,
      };
  }
}

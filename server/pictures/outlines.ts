import type { Point } from './facets';

/*
 * The outlines of a singer, in heads: the middle of the head is 0,0 and its height 1. Symmetric
 * ones are given by their right half, from top to bottom.
 */
const points = (text: string) =>
  text.split(' ').map((pair) => pair.split(',').map(Number) as unknown as Point);

function mirrored(half: string): Point[] {
  const right = points(half);
  const left = right.filter(([x]) => x !== 0).map(([x, y]): Point => [-x, y]);
  return [...right, ...left.reverse()];
}

export const HEAD = mirrored('0,-0.5 0.22,-0.46 0.36,-0.27 0.38,0 0.32,0.26 0.15,0.47 0,0.52');
export const NECK = points('-0.15,0.3 0.15,0.3 0.24,0.76 0,0.9 -0.24,0.76');
export const BODY = mirrored('0,0.84 0.22,0.66 0.62,0.78 0.88,1.08 1,2.3 0,2.5');
export const BEARD = mirrored('0,0.23 0.13,0.22 0.25,0.17 0.37,-0.04 0.35,0.27 0.18,0.52 0,0.6');

export interface Hair {
  back?: Point[];
  front: Point[];
}

export const STYLES: Hair[] = [
  // Long and straight, with a parting.
  {
    back: mirrored('0,-0.66 0.32,-0.58 0.52,-0.26 0.54,0.3 0.62,1.02 0.3,0.9 0,0.7'),
    front: points(
      '-0.42,0.06 -0.44,-0.3 -0.24,-0.58 0.06,-0.64 0.32,-0.55 0.46,-0.28 0.43,0.06 0.33,-0.2 0.08,-0.4 -0.26,-0.22',
    ),
  },
  // Short, swept to one side.
  {
    front: points(
      '-0.4,-0.02 -0.42,-0.3 -0.28,-0.53 0.02,-0.63 0.36,-0.6 0.47,-0.36 0.4,-0.04 0.33,-0.26 0.1,-0.34 -0.32,-0.24',
    ),
  },
  // Cropped.
  {
    front: points(
      '-0.39,-0.08 -0.41,-0.3 -0.26,-0.5 0,-0.56 0.26,-0.5 0.41,-0.3 0.39,-0.08 0.31,-0.3 0,-0.36 -0.31,-0.3',
    ),
  },
  // Curls all around.
  {
    back: mirrored('0,-0.8 0.34,-0.76 0.6,-0.52 0.7,-0.16 0.62,0.2 0.44,0.42 0,0.3'),
    front: points(
      '-0.42,-0.08 -0.5,-0.38 -0.28,-0.62 0,-0.56 0.28,-0.62 0.5,-0.38 0.42,-0.08 0.24,-0.32 0,-0.26 -0.24,-0.32',
    ),
  },
  // A bob with a fringe.
  {
    back: mirrored('0,-0.64 0.34,-0.56 0.52,-0.28 0.56,0.3 0.42,0.44 0,0.3'),
    front: points(
      '-0.44,0.2 -0.46,-0.3 -0.24,-0.58 0.04,-0.64 0.3,-0.56 0.46,-0.3 0.44,0.2 0.34,-0.14 0,-0.2 -0.34,-0.14',
    ),
  },
  // A bun on top.
  {
    back: mirrored('0,-0.9 0.19,-0.83 0.22,-0.66 0.1,-0.52 0,-0.46'),
    front: points(
      '-0.41,0.02 -0.42,-0.32 -0.22,-0.57 0.04,-0.62 0.28,-0.55 0.43,-0.3 0.41,0.02 0.3,-0.28 0,-0.42 -0.3,-0.28',
    ),
  },
];

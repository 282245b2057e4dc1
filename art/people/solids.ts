/*
 * Supplies the basic solids that figures are made of, all as lists of coloured triangles. Rings
 * are the base of rods, whose ends are nearly closed by tiny rings, while lumps are stretched
 * copies of one unit solid that is worked out once on loading. Shapes get their roundness from few
 * corners, so the number of sides decides how many triangles there are.
 */
import { cross, minus, unit } from '../solids/pose';
import type { Chance } from '../tools/random';
import { add, tube, type Face, type Vec } from './space';

/** Corners on a flat ellipse. */
export const ring = (y: number, width: number, depth = width, z = 0, sides = 16): Vec[] =>
  Array.from({ length: sides }, (_, index) => {
    // The half step keeps the ring symmetrical from left to right, with a side rather than a
    // corner in front. With 12 sides the first corner is at 15 degrees and the last at 345.
    const angle = ((index + 0.5) / sides) * 2 * Math.PI;
    return [width * Math.sin(angle), y, z + depth * Math.cos(angle)];
  });

const GOLDEN = (1 + Math.sqrt(5)) / 2;
/**
 * The corners of an icosahedron: two signs for a, two for b and three arrangements make 12, each
 * at distance 1 from the middle.
 */
const CORNERS: Vec[] = [-1, 1].flatMap((a) =>
  [-GOLDEN, GOLDEN].flatMap((b) => [unit([0, a, b]), unit([a, b, 0]), unit([b, 0, a])]),
);
/**
 * Neighbouring corners are about 1.05 apart and the next nearest about 1.70, so 1.1 separates
 * them.
 */
const areNeighbours = (a: Vec, b: Vec) => Math.hypot(...minus(a, b)) < 1.1;
const SIDES = CORNERS.flatMap((a, i) =>
  CORNERS.flatMap((b, j) =>
    CORNERS.flatMap((c, k) => {
      const isSide = areNeighbours(a, b) && areNeighbours(b, c) && areNeighbours(a, c);
      // The rising order of i, j and k keeps each triangle once instead of six times.
      return i < j && j < k && isSide ? [[i, j, k]] : [];
    }),
  ),
);

/** A lump of twenty triangles. `ragged` moves its corners at random. */
export function lump(
  middle: Vec,
  radius: number | Vec,
  colour: string,
  { chance = () => 0.5, ragged = 0 }: { chance?: Chance; ragged?: number } = {},
): Face[] {
  const [rx, ry, rz] = typeof radius === 'number' ? [radius, radius, radius] : radius;
  const corners = CORNERS.map(([x, y, z]) => {
    // One reach per corner, shared by all its triangles, keeps the surface closed. With ragged 0.4
    // it lies between 0.8 and 1.2; the default chance of 0.5 gives exactly 1.
    const reach = 1 + (chance() - 0.5) * ragged;
    return add(middle, [x * rx * reach, y * ry * reach, z * rz * reach]);
  });
  return SIDES.map(([i, j, k]) => ({ corners: [corners[i], corners[j], corners[k]], colour }));
}

/** A rod between two points, with its radius at each end. */
export function rod(
  from: Vec,
  to: Vec,
  [start, end]: readonly [number, number],
  colour: string,
  sides = 6,
): Face[] {
  const along = unit(minus(to, from));
  // For a nearly upright rod the y axis is almost parallel to it and the cross product would
  // shrink towards zero, so the x axis is used.
  const side = unit(cross(along, Math.abs(along[1]) > 0.9 ? [1, 0, 0] : [0, 1, 0]));
  const up = cross(side, along);
  const around = (middle: Vec, radius: number) =>
    ring(0, radius, radius, 0, sides).map(([x, , z]) => add(add(middle, side, x), up, z));
  const ends = [around(from, 0.01), around(from, start), around(to, end), around(to, 0.01)];
  return tube(ends, () => colour);
}

export type Outline = readonly (readonly [x: number, y: number])[];

export const box = (left: number, bottom: number, right: number, top: number): Outline => [
  [left, bottom],
  [right, bottom],
  [right, top],
  [left, top],
];

/** A flat shape that faces the viewer. Its middle is a little higher. */
export function slab(outline: Outline, thickness: number, colour: string, edge = colour): Face[] {
  const at = (z: number) => outline.map(([x, y]): Vec => [x, y, z]);
  const mean = (axis: 0 | 1) =>
    outline.reduce((sum, corner) => sum + corner[axis], 0) / outline.length;
  // With a thickness of 0.4 the front edge is at 0.2 and the middle at 0.3, so the front is a low
  // pyramid.
  const middle: Vec = [mean(0), mean(1), thickness * 0.75];
  const front = at(thickness / 2);
  return [
    ...front.map((corner, index): Face => {
      const next = front[(index + 1) % front.length];
      return { corners: [corner, next, middle], colour };
    }),
    ...tube([front, at(-thickness / 2)], () => edge),
  ];
}

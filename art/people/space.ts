import { minus, type Pose, type Vec } from '../solids/pose';

/**
 * x goes to the viewer's right, y up, z towards the viewer. A head is 2 high, with its middle at 0,
 * 0, 0.
 */
export type { Vec };

export interface Face {
  corners: readonly [Vec, Vec, Vec];
  colour: string;
}

export const add = (a: Vec, b: Vec, part = 1): Vec => [
  a[0] + b[0] * part,
  a[1] + b[1] * part,
  a[2] + b[2] * part,
];
export const between = (a: Vec, b: Vec, part: number): Vec => add(a, minus(b, a), part);

export const moved = (faces: readonly Face[], move: Pose): Face[] =>
  faces.map((face) => ({
    ...face,
    corners: [move(face.corners[0]), move(face.corners[1]), move(face.corners[2])],
  }));

/** Turns something around a point: sideways, nodding and leaning, in radians. */
export function posed({ turn = 0, nod = 0, lean = 0 }, around: Vec = [0, 0, 0]): Pose {
  const spin = (a: number, b: number, angle: number) => [
    a * Math.cos(angle) - b * Math.sin(angle),
    a * Math.sin(angle) + b * Math.cos(angle),
  ];
  return (point) => {
    let [x, y, z] = minus(point, around) as [number, number, number];
    [y, z] = spin(y, z, nod) as [number, number];
    [z, x] = spin(z, x, turn) as [number, number];
    [x, y] = spin(x, y, lean) as [number, number];
    return add([x, y, z], around);
  };
}

export const placed =
  (offset: Vec): Pose =>
  (point) =>
    add(offset, point);

/** The area between two rings with the same number of corners, as triangles. */
export function band(
  upper: readonly Vec[],
  lower: readonly Vec[],
  colour: (middle: Vec) => string,
): Face[] {
  const face = (...corners: [Vec, Vec, Vec]): Face => ({
    corners,
    colour: colour(between(between(corners[0], corners[1], 0.5), corners[2], 1 / 3)),
  });
  return upper.flatMap((corner, index) => {
    const next = (index + 1) % upper.length;
    return index % 2
      ? [face(corner, upper[next], lower[index]), face(upper[next], lower[next], lower[index])]
      : [face(corner, upper[next], lower[next]), face(corner, lower[next], lower[index])];
  });
}

export const tube = (rings: readonly (readonly Vec[])[], colour: (middle: Vec) => string): Face[] =>
  rings.slice(1).flatMap((ring, index) => band(rings[index], ring, colour));

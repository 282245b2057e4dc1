import { lump, ring, rod } from './solids';
import { band, between, tube, type Face, type Vec } from './space';

/**
 * For each ring: its height, half its width (in shoulders), half its depth, and how far forward it
 * is.
 */
const TORSO: readonly (readonly [number, number, number, number])[] = [
  [-1.3, 0.26, 0.38, -0.2],
  [-1.43, 0.44, 0.44, -0.2],
  [-1.6, 0.72, 0.5, -0.16],
  [-1.86, 0.92, 0.56, -0.12],
  [-2.25, 0.97, 0.62, -0.06],
  [-2.6, 0.93, 0.67, 0],
  [-3.1, 0.84, 0.66, 0],
  [-3.7, 0.76, 0.58, -0.02],
  [-4.4, 0.76, 0.56, -0.02],
  [-5.6, 0.86, 0.62, -0.02],
];

export const neck = (skin: string): Face[] =>
  tube(
    [ring(-0.5, 0.38, 0.36, -0.2), ring(-0.95, 0.36, 0.36, -0.18), ring(-1.5, 0.46, 0.42, -0.2)],
    () => skin,
  );

/** `cloth` returns the colour at a point of the torso. */
export function torso(shoulders: number, cloth: (middle: Vec) => string): Face[] {
  const rings = TORSO.map(([y, width, depth, z]) => ring(y, width * shoulders, depth, z));
  return rings.slice(1).flatMap((lower, index) => band(rings[index], lower, cloth));
}

/** How far forward the chest is at a point, for what lies on it. */
export function chest(x: number, y: number, shoulders: number): number {
  const below = Math.max(
    1,
    TORSO.findIndex(([level]) => level <= y),
  );
  const [upper, lower] = [TORSO[below - 1], TORSO[below]];
  const part = (y - upper[0]) / (lower[0] - upper[0]);
  const [width, depth, z] = between(
    [upper[1], upper[2], upper[3]],
    [lower[1], lower[2], lower[3]],
    part,
  );
  return z + depth * Math.sqrt(Math.max(0, 1 - (x / (width * shoulders)) ** 2));
}

export interface Arm {
  elbow: Vec;
  hand: Vec;
}

interface Sleeve {
  sleeve: string;
  forearm: string;
}

export function arm(
  shoulders: number,
  side: 1 | -1,
  { elbow, hand }: Arm,
  { sleeve, forearm }: Sleeve,
  skin: string,
): Face[] {
  const shoulder: Vec = [side * shoulders * 0.78, -2.13, -0.1];
  return [
    ...lump(shoulder, [0.42, 0.42, 0.44], sleeve),
    ...rod(shoulder, elbow, [0.36, 0.28], sleeve),
    ...lump(elbow, 0.29, forearm),
    ...rod(elbow, hand, [0.27, 0.17], forearm),
    ...lump(hand, [0.25, 0.28, 0.23], skin),
  ];
}

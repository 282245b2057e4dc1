import type { Point } from '../brand/heart';
import { randomFrom } from '../tools/random';
import { cross, minus, unit, type Vec } from './pose';

/** The faces of a convex body. Larger things are made of several. */
export type Body = Vec[][];

const GOLDEN = (1 + Math.sqrt(5)) / 2;
const CORNERS: Vec[] = [-1, 1].flatMap((a) =>
  [-GOLDEN, GOLDEN].flatMap((b): Vec[] => [
    [0, a, b],
    [a, b, 0],
    [b, 0, a],
  ]),
);
const near = (a: Vec, b: Vec) => Math.abs(Math.hypot(...minus(a, b)) - 2) < 0.01;
const TWENTY: Body = CORNERS.flatMap((a, i) =>
  CORNERS.slice(i + 1).flatMap((b, j) =>
    CORNERS.slice(i + j + 2)
      .filter((c) => near(a, b) && near(b, c) && near(a, c))
      .map((c) => [a, b, c]),
  ),
);

const halfway = (a: Vec, b: Vec): Vec => [(a[0] + b[0]) / 2, (a[1] + b[1]) / 2, (a[2] + b[2]) / 2];
const quartered = ([a, b, c]: Vec[]): Body => {
  const [ab, bc, ca] = [halfway(a, b), halfway(b, c), halfway(c, a)];
  return [
    [a, ab, ca],
    [b, bc, ab],
    [c, ca, bc],
    [ab, bc, ca],
  ];
};

/**
 * A ball of uneven triangles with the radius 1. `square` 2 is round, 5 is nearly a box. `fine` says
 * how often each triangle is divided.
 */
export function ball(square = 2, fine = 1, seed = 1): Body {
  const random = randomFrom(seed);
  const shaken = new Map<string, Vec>();
  const place = (point: Vec): Vec => {
    const key = unit(point)
      .map((value) => value.toFixed(3))
      .join();
    const known = shaken.get(key);
    if (known) return known;
    const way = unit(unit(point).map((value) => value + (random() - 0.5) * 0.2) as Vec);
    const length = way.reduce((sum, value) => sum + Math.abs(value) ** square, 0) ** (1 / square);
    const settled = way.map((value) => value / length) as Vec;
    shaken.set(key, settled);
    return settled;
  };
  let faces = TWENTY;
  for (let pass = 0; pass < fine; pass++) faces = faces.flatMap(quartered);
  return faces.map((face) => face.map(place));
}

/** A flat thing with this outline, from `-depth / 2` to `depth / 2`. */
export function slab(outline: Point[], depth: number): Body {
  const front = outline.map(([x, y]): Vec => [x, y, depth / 2]);
  const back = outline.map(([x, y]): Vec => [x, y, -depth / 2]);
  const sides = front.map((corner, i) => {
    const next = (i + 1) % front.length;
    return [corner, front[next], back[next], back[i]];
  });
  return [front, back, ...sides];
}

/** A rod with flat sides, which may become thinner. */
export function limb(from: Vec, to: Vec, thick: number, thin = thick, sides = 7): Body {
  const along = unit(minus(to, from));
  const across = unit(cross(along, Math.abs(along[2]) < 0.9 ? [0, 0, 1] : [0, 1, 0]));
  const up = cross(along, across);
  const ring = (middle: Vec, size: number) =>
    Array.from({ length: sides }, (_, i): Vec => {
      const turn = (i / sides) * 2 * Math.PI;
      const [a, b] = [Math.cos(turn) * size, Math.sin(turn) * size];
      return [0, 1, 2].map((axis) => middle[axis] + a * across[axis] + b * up[axis]) as Vec;
    });
  const [start, end] = [ring(from, thick), ring(to, thin)];
  const mantle = start.flatMap((corner, i) => {
    const next = (i + 1) % sides;
    return [
      [corner, start[next], end[i]],
      [start[next], end[next], end[i]],
    ];
  });
  return [start, end, ...mantle];
}

/** The outline of a box with cut or round corners. Its middle is at 0,0. */
export function plate(width: number, height: number, radius: number, steps = 1): Point[] {
  const [x, y] = [width / 2 - radius, height / 2 - radius];
  return [
    [x, -y, -90],
    [x, y, 0],
    [-x, y, 90],
    [-x, -y, 180],
  ].flatMap(([cx, cy, start]) =>
    Array.from({ length: steps + 1 }, (_, i): Point => {
      const turn = ((start + (90 * i) / steps) * Math.PI) / 180;
      return [cx + radius * Math.cos(turn), cy + radius * Math.sin(turn)];
    }),
  );
}

/**
 * A regular shape. With `inner`, every second corner is closer to the middle, which makes a star.
 */
export const corners = (count: number, radius: number, inner = 1, start = -90): Point[] =>
  Array.from({ length: count }, (_, i) => {
    const turn = ((start + (360 * i) / count) * Math.PI) / 180;
    const size = radius * (i % 2 ? inner : 1);
    return [size * Math.cos(turn), size * Math.sin(turn)];
  });

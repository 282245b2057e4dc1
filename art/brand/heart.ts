import { breathedIn, HEART_HEIGHT, HEART_WIDTH, heartTriangles } from '../tables/heartTriangles';

export type Point = [x: number, y: number];

/** Reads points that are written as in SVG. */
export const read = (points: string): Point[] =>
  points.split(' ').map((text) => text.split(',').map(Number) as Point);

const between = (from: Point[], to: Point[], part: number) =>
  from.map(([x, y], i): Point => [x + (to[i][0] - x) * part, y + (to[i][1] - y) * part]);

const triangles = heartTriangles.map(({ shade, step, rest, folded }) => ({
  shade,
  step,
  rest: read(rest),
  folded: read(folded),
  full: read(rest.replace(/\S+/g, (corner) => breathedIn[corner] ?? corner)),
}));

/** The heart's triangles, in the order in which they are drawn. */
export const heart = triangles.map(({ shade, step, rest }) => ({
  shade,
  step,
  points: rest,
}));

/** The corners of the triangles while the heart opens or breathes, both from 0 to 1. */
export const openHeart = (progress: number, ease = (part: number) => part): Point[][] =>
  triangles.map(({ step, rest, folded }) =>
    between(folded, rest, ease(Math.min(1, Math.max(0, progress * 8 - step)))),
  );
export const breathingHeart = (breath: number): Point[][] =>
  triangles.map(({ rest, full }) => between(rest, full, breath));

export const heartOutline: Point[] = read(
  '0,170.5 75.9,32.1 240.2,0 350,100.9 459.8,1.3 624.1,33.5 700,171.9 650.9,383.5 350,615.6 49.1,382.1',
);

export { HEART_HEIGHT, HEART_WIDTH };

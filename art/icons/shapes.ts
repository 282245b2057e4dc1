/*
 * Writes simple shapes as SVG path strings, in whatever units the caller uses. Circles and boxes
 * are made of arcs, while stars, gears and the heart are lists of corners that become closed
 * polygons. The cuts of a star are open lines, meant to be stroked.
 */
import { HEART_HEIGHT, HEART_WIDTH, heartOutline } from '../brand/heart';

type Point = [x: number, y: number];

const closed = (points: Point[]) =>
  `M${points.map(([x, y]) => `${x.toFixed(3)} ${y.toFixed(3)}`).join('L')}z`;

/**
 * Two half circles, because an SVG arc that ends where it starts draws nothing.
 */
export const dot = (x: number, y: number, r: number) =>
  `M${x - r} ${y}a${r} ${r} 0 1 0 ${2 * r} 0a${r} ${r} 0 1 0 ${-2 * r} 0z`;

/**
 * r may be at most half the shorter side, or the straight parts would run backwards.
 */
export const box = (x: number, y: number, width: number, height: number, r = 0) =>
  `M${x + r} ${y}h${width - 2 * r}a${r} ${r} 0 0 1 ${r} ${r}v${height - 2 * r}` +
  `a${r} ${r} 0 0 1 ${-r} ${r}h${2 * r - width}a${r} ${r} 0 0 1 ${-r} ${-r}v${2 * r - height}` +
  `a${r} ${r} 0 0 1 ${r} ${-r}z`;

/**
 * Counts full turns clockwise from the top: 0 is above the middle, 0.25 to the right of it.
 */
const around = (x: number, y: number, radius: number, turn: number): Point => [
  x + radius * Math.sin(turn * 2 * Math.PI),
  y - radius * Math.cos(turn * 2 * Math.PI),
];

export const star = (x: number, y: number, radius: number, inner = 0.52) =>
  closed(
    Array.from({ length: 10 }, (_, i) => around(x, y, i % 2 ? radius * inner : radius, i / 10)),
  );

/** Three cuts from the middle to the inner corners, like the facets of the heart. */
export const starCuts = (x: number, y: number, radius: number) =>
  [1, 5, 9]
    .map((i) => `M${x} ${y}L${around(x, y, radius, i / 10).map((n) => n.toFixed(3))}`)
    .join('');

/**
 * Corners 0 and 3 of each tooth lie at its foot, 1 and 2 at its tip. The tip takes 0.34 of the
 * tooth's share of the circle, the foot 0.62.
 */
export const gear = (x: number, y: number, radius: number, depth: number, teeth: number) =>
  closed(
    Array.from({ length: teeth }, (_, i) => i / teeth).flatMap((turn) =>
      [-0.31, -0.17, 0.17, 0.31].map((part, corner) =>
        around(x, y, corner % 3 ? radius : radius - depth, turn + part / teeth),
      ),
    ),
  );

/** The angular outline of the app's heart, centred at a point. */
export const heart = (x: number, y: number, width: number) => {
  // One scale for both directions keeps the heart's proportions.
  const scale = width / HEART_WIDTH;
  return closed(
    heartOutline.map(([px, py]) => [
      x + (px - HEART_WIDTH / 2) * scale,
      y + (py - HEART_HEIGHT / 2) * scale,
    ]),
  );
};

/*
 * Paints a backdrop in layers: a mesh of dark facets, a large heart on it, and four pale beams
 * over both. The heart's place and size also steer the ground, whose facets take more of the
 * group's colour the nearer they are to it. Mesh and tints share one random source, so a change in
 * how often either draws from it also changes what follows.
 */
import { heart, HEART_HEIGHT, HEART_WIDTH, type Point } from '../brand/heart';
import { groups, NAVY } from '../brand/palette';
import { mix } from '../tools/colour';
import { mesh, middleOf } from '../tools/mesh';
import { randomFrom } from '../tools/random';
import { facet, place } from '../tools/svg';

export interface Stage {
  width: number;
  height: number;
  /** The heart of lamps behind the singer: its middle and its width. */
  heart: [x: number, y: number, width: number];
  group?: number;
  /**
   * Passed to `mesh` as its cell size. By default it is a fifth of the longer side.
   */
  cell?: number;
}

/**
 * A beam starts 8 wide, just above the picture, and ends 2 x `spread` wide. On a stage 1000 wide,
 * the first one runs from x 60 down to between 320 and 640. A negative `reach` leans it to the
 * left.
 */
const lamp = (x: number, reach: number, spread: number, height: number, colour: string) =>
  `<polygon points="${x - 4},-10 ${x + 4},-10 ${x + reach + spread},${height} ${x + reach - spread},${height}" ` +
  `fill="${colour}" opacity="0.09"/>`;

/** The contest's dark stage: facets, a heart of lamps, and light from above. */
export function stage({ width, height, heart: [x, y, size], group = 4, cell }: Stage): string {
  const { shades } = groups[group];
  const random = randomFrom(23);
  const ground = mesh(width, height, cell ?? Math.max(width, height) / 5, random).map((corners) => {
    const [cx, cy] = middleOf(corners);
    // This is 1 at the heart's middle and falls to 0 at 1.15 times its width. For a width of 200,
    // a facet 115 away gets 0.5. Without the lower limit of 0, distant facets would leave the
    // range that the mix below counts on.
    const near = Math.max(0, 1 - Math.hypot(cx - x, cy - y) / (size * 1.15));
    const tint = mix(NAVY, shades[0], 0.13 + 0.36 * near + 0.07 * random());
    return facet(corners, tint, 1);
  });
  // Higher shades get more white: shade 0 gets 4% and shade 2 gets 14%.
  const lamps = heart.map(({ points, shade }) =>
    facet(
      points as Point[],
      mix(mix(NAVY, shades[shade], 0.86), '#ffffff', 0.04 + 0.05 * shade),
      2,
    ),
  );
  return (
    ground.join('') +
    place(x, y, size / HEART_WIDTH, place(-HEART_WIDTH / 2, -HEART_HEIGHT / 2, 1, lamps.join(''))) +
    lamp(width * 0.06, width * 0.42, width * 0.16, height, '#ffffff') +
    lamp(width * 0.94, -width * 0.42, width * 0.16, height, '#ffffff') +
    lamp(width * 0.36, -width * 0.34, width * 0.13, height, groups[5].light) +
    lamp(width * 0.64, width * 0.34, width * 0.13, height, groups[3].light)
  );
}

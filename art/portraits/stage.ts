/*
 * Builds the SVG behind the people as one string, in which later layers cover earlier ones. Both
 * backgrounds begin with a wall of facets, add what the design hangs there and end with a halo
 * around the head; the evening stage puts a floor and beams of light before its halo. A strength
 * sets how bright the wall and the hangings are, and low values pull them towards shadow and
 * night. The layers share one source of chance, so an added or moved draw changes the look of what
 * comes after it.
 */
import { heart, HEART_HEIGHT, HEART_WIDTH, type Point } from '../brand/heart';
import { groups, NAVY } from '../brand/palette';
import { mix } from '../tools/colour';
import { mesh, middleOf } from '../tools/mesh';
import type { Chance } from '../tools/random';
import { facet } from '../tools/svg';

export interface Stage {
  width: number;
  height: number;
  /** Where the singer's head is. */
  head: Point;
  /** The viewer group whose colours it has. */
  group: number;
  design: Design;
  /** In a moving picture, the seconds since its start. */
  time?: number;
}

/** The dark side of each group's colour. A dark yellow would look like mud. */
const SHADOWS = [
  '#3A3F55',
  '#0B6B4F',
  '#0A5F80',
  '#1B3A9A',
  '#40127A',
  '#86106E',
  '#8A0F3E',
  '#C23308',
];

/** The darkest colour around the stage. Warm colours become wine red, not brown. */
const nightOf = (group: number) => (group > 4 ? '#250A35' : NAVY);

/**
 * Mixing amounts may run past both ends, so they are held between 0 and 1. In `sunk`, a strength
 * of 0.92 gives 1.1 - 1.84 = -0.74, which becomes 0: no night colour at all.
 */
const within = (value: number) => Math.min(1, Math.max(0, value));

/** A shade that becomes darker with less strength, and almost black below half. */
const sunk = (group: number, shade: number, strength: number) =>
  mix(
    mix(groups[group].shades[shade], SHADOWS[group], within(1 - strength)),
    nightOf(group),
    within(1.1 - strength * 2),
  );

/** A wall of large facets, which is bright around the head. */
function wall({ width, height, head, group }: Stage, strength: number, chance: Chance): string {
  const { shades, light } = groups[group];
  return mesh(width, height, height * 0.3, chance)
    .map((corners) => {
      const [x, y] = middleOf(corners);
      // 0 at the head and 1 from three quarters of the picture's height away. Vertical distance
      // counts for less, so the bright area is taller than it is wide.
      const away = within(Math.hypot(x - head[0], (y - head[1]) * 0.8) / (height * 0.75));
      // Chance moves each facet by up to 0.15 either way, which breaks up the rings that distance
      // alone would give.
      const own = mix(light, shades[0], within(away * 1.3 + (chance() - 0.5) * 0.3));
      // The shadow's part grows from 0.1 at the head to 0.85 far away, slowly at first because of
      // the power.
      const deep = mix(own, SHADOWS[group], within(0.1 + 0.75 * away ** 1.5));
      // Strength 1 adds no night, while 0.2 adds 0.8 * 0.9 = 0.72 of it.
      return facet(corners, mix(deep, nightOf(group), within(1 - strength) * 0.9), 1);
    })
    .join('');
}

/**
 * One signature for all designs, so that `studio` and `show` can call whichever one the stage
 * names. A design may ignore what it does not need.
 */
type Hanging = (stage: Stage, strength: number, chance: Chance) => string;

/**
 * The heart is slightly higher than the picture, and the point 42 % down its middle line lies on
 * the head.
 */
const bigHeart: Hanging = ({ height, head, group }, strength) => {
  const scale = (height / HEART_HEIGHT) * 1.02;
  const placed = ([x, y]: Point): Point => [
    head[0] + (x - HEART_WIDTH / 2) * scale,
    head[1] + (y - HEART_HEIGHT * 0.42) * scale,
  ];
  return heart
    .map(({ points, shade }) => facet(points.map(placed), sunk(group, shade, strength), 1))
    .join('');
};

/**
 * Keep this even. The shades alternate, so with an odd number the first and last rays would have
 * the same shade side by side.
 */
const RAYS = 22;
const rays: Hanging = ({ width, head, group }, strength, chance) => {
  // Ray 0 points straight up and the others follow clockwise. Tip 22 falls on tip 0 again, which
  // closes the circle.
  const tip = (ray: number): Point => {
    const angle = (ray / RAYS) * 2 * Math.PI;
    return [head[0] + width * 1.4 * Math.sin(angle), head[1] - width * 1.4 * Math.cos(angle)];
  };
  return Array.from({ length: RAYS }, (_, ray) =>
    facet(
      [head, tip(ray), tip(ray + 1)],
      sunk(group, ray % 2 ? 0 : 3, strength - chance() * 0.16),
      1,
    ),
  ).join('');
};

const curtain: Hanging = ({ width, height, group }, strength, chance) => {
  // A picture twice as wide as high gets 18 folds. Rounding first and then dividing the width
  // makes whole folds fill it exactly.
  const folds = Math.round((width / height) * 9);
  const fold = width / folds;
  return Array.from({ length: folds }, (_, index) => {
    const [left, right] = [index * fold, (index + 1) * fold];
    // The edge between the lit and the shaded half starts at a random 35 to 65 % of the fold and
    // ends at 60 %, so each fold leans a little differently. Both halves use the same two points,
    // which leaves no gap.
    const [top, bottom] = [left + fold * (0.35 + 0.3 * chance()), left + fold * 0.6];
    const colour = (shade: number) => sunk(group, shade, strength - 0.14 * chance());
    const lit: Point[] = [
      [left, 0],
      [top, 0],
      [bottom, height],
      [left, height],
    ];
    const shaded: Point[] = [
      [top, 0],
      [right, 0],
      [right, height],
      [bottom, height],
    ];
    return facet(lit, colour(2), 1) + facet(shaded, colour(0), 1);
  }).join('');
};

/** What hangs behind the singers. */
const hangings = { heart: bigHeart, rays, curtain, wall: () => '' } satisfies Record<
  string,
  Hanging
>;
/**
 * Comes from the keys above, so a new entry there is at once a valid design.
 */
export type Design = keyof typeof hangings;

/**
 * The id is fixed, so one SVG can hold only one halo.
 */
const halo = ({ width, height, head }: Stage, colour: string, strength: number) =>
  `<radialGradient id="halo" gradientUnits="userSpaceOnUse" cx="${head[0]}" cy="${head[1]}" ` +
  `r="${height * 0.72}"><stop stop-color="${colour}" stop-opacity="${strength}"/>` +
  `<stop offset="1" stop-color="${colour}" stop-opacity="0"/></radialGradient>` +
  `<path d="M0 0H${width}V${height}H0z" fill="url(#halo)"/>`;

/** The background of a portrait: bright and quiet. */
export const studio = (stage: Stage, chance: Chance): string =>
  wall(stage, 1, chance) +
  hangings[stage.design](stage, stage.design === 'heart' ? 0.92 : 0.84, chance) +
  halo(stage, '#ffffff', 0.3);

const LAMPS = [0.06, 0.24, 0.42, 0.6, 0.78, 0.96];

function beams({ width, height, head, group, time = 0 }: Stage, chance: Chance): string {
  const colours = [groups[group].light, groups[(group % 7) + 1].main];
  const spread = height * 0.124;
  return LAMPS.map((part, index) => {
    const x = part * width;
    // Without a time this is 0 and the beams stand still. In motion a full swing takes four
    // seconds, and the index sets neighbouring lamps one radian apart.
    const swing = time && spread * 1.5 * Math.sin((time * Math.PI) / 2 + index);
    // The beam ends between half of the way to the head's column and 1.4 times that way. With a
    // lamp at 60 and the head at 500, a factor of 1 would end it at 500.
    const end = x + (head[0] - x) * (0.5 + chance() * 0.9) + swing;
    const colour = colours[index % 2];
    const lamp: Point[] = [
      [x - 9, 0],
      [x + 9, 0],
      [x + 5, 9],
      [x - 5, 9],
    ];
    return (
      `<linearGradient id="beam${index}" x2="0" y2="1"><stop stop-color="${colour}" ` +
      `stop-opacity=".62"/><stop offset="1" stop-color="${colour}" stop-opacity="0"/></linearGradient>` +
      `<polygon points="${x - 3},0 ${x + 3},0 ${end + spread},${height} ${end - spread},${height}" ` +
      `fill="url(#beam${index})"/>${facet(lamp, '#ffffff', 1)}`
    );
  }).join('');
}

function floor({ width, height, group }: Stage, chance: Chance): string {
  const top = height * 0.8;
  const colour = mix(groups[group].shades[0], nightOf(group), 0.62);
  return mesh(width, height - top, height * 0.14, chance)
    .map((corners) => {
      // Corners above the mesh's own area are pulled down to its edge, so no tile rises over the
      // line at 80 % of the height.
      const tile = corners.map(([x, y]): Point => [x, Math.max(0, y) + top]);
      return facet(tile, mix(colour, '#000000', chance() * 0.35), 1);
    })
    .join('');
}

/** The dark stage of the evening. */
export const show = (stage: Stage, chance: Chance): string =>
  wall(stage, 0.2, chance) +
  hangings[stage.design](stage, 0.32, chance) +
  floor(stage, chance) +
  beams(stage, chance) +
  halo(stage, groups[stage.group].light, 0.35);

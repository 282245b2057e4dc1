/*
 * Builds a haircut as a shell of rings around the skull, to which some cuts add lumps for buns,
 * braids or curls. The tables describe each shell by its thickness and lower edge at four places
 * around the head, and the shell blends between these for every column. Columns run from the crown
 * down, first over the dome and then straight. The keys of the tables also form the list of cuts,
 * so a new entry is enough to offer one.
 */
import type { Chance } from '../tools/random';
import { lump } from './solids';
import { tube, type Face, type Vec } from './space';

type Around = readonly [front: number, temple: number, ear: number, back: number];

/** Hair around the skull. */
interface Shell {
  /** How thick it is. */
  volume: Around;
  /** How far down it reaches. */
  edge: Around;
  /** How much wider it falls below the ears. */
  flare?: number;
  /** How much lower the hair is on one side of the forehead, and higher on the other one. */
  sweep?: number;
  ragged?: number;
}

/**
 * The angles from the front, in radians, where the four values of an Around apply. The temple is
 * at about 45 degrees, the ear at 70.
 */
const ANGLES = [0, 0.78, 1.22, Math.PI];
/**
 * Both sides of the head are alike, as only the size of the angle counts. An angle of 1 lies
 * halfway from 0.78 to 1.22, so it gives the mean of temple and ear.
 */
const towards = (values: Around, angle: number) => {
  // Kept just below the last limit, or no limit would be greater and the index would be invalid at
  // the back.
  const turn = Math.min(Math.abs(angle), Math.PI - 1e-6);
  const index = ANGLES.findIndex((limit) => limit > turn) - 1;
  const part = (turn - ANGLES[index]) / (ANGLES[index + 1] - ANGLES[index]);
  return values[index] + (values[index + 1] - values[index]) * part;
};

/**
 * The height of the skull's widest place, where the dome ends. With BEHIND it forms the middle
 * that crest and curls also use.
 */
const LEVEL = 0.2;
const BEHIND = -0.08;
const [WIDTH, HEIGHT, DEPTH] = [0.7, 0.84, 0.85];
const COLUMNS = 16;
const ROWS = 6;

function shell(cut: Shell, colour: string, chance: Chance): Face[] {
  const { volume, edge, flare = 0.06, sweep = 0, ragged = 0.06 } = cut;
  // Rows 0 to 6, and one more for the edge that turns inwards.
  const rings: Vec[][] = Array.from({ length: ROWS + 2 }, () => []);
  for (let column = 0; column < COLUMNS; column++) {
    // Runs from the back around to the back again, so column 8 is the front.
    const angle = ((column / COLUMNS) * 2 - 1) * Math.PI;
    const [across, forward] = [Math.sin(angle), Math.cos(angle)];
    // The edge rises where x is positive and sinks on the other side, fading out towards the ears.
    // A sweep of 0.2 moves it by at most 0.1, at 45 degrees.
    const end = towards(edge, angle) + sweep * across * Math.max(0, forward);
    // Up to the ear the front's thickness counts, so thick sides widen the hair without raising
    // it.
    const height = HEIGHT + towards([volume[0], volume[0], volume[0], volume[3]], angle) * 0.9;
    // The hair follows the skull to its widest place, and falls straight down from there.
    const arc = Math.acos(Math.min(1, Math.max(0, (end - LEVEL) / height)));
    // For crop, the front ends at 0.66 on the dome, with an arc of about 1.04 and no fall. The
    // back ends at -0.35, so its arc is a quarter circle of 1.57, and 0.55 of fall makes it 2.12.
    const length = arc + Math.max(0, LEVEL - end);
    for (let row = 0; row <= ROWS; row++) {
      const way = (row / ROWS) * length;
      const fall = Math.max(0, way - arc);
      // The crown isn't shaken, which would pull the tops of the columns to different heights. The
      // other rows draw once each, 96 times for a shell.
      const shake = row ? 1 + (chance() - 0.5) * 2 * ragged : 1;
      // A negative flare draws the hair in: for afro, a fall of 0.5 leaves a reach of 0.75 before
      // the shake.
      const reach = (fall ? 1 + flare * fall : Math.sin(way)) * shake;
      const thick = towards(volume, angle);
      rings[row].push([
        (WIDTH + thick) * reach * across,
        LEVEL + (fall ? -fall : height * Math.cos(way) * shake),
        BEHIND + (DEPTH + thick) * reach * forward,
      ]);
    }
    // The last ring turns inwards, which gives the hair an edge.
    const inside = Math.min(1, Math.sin(Math.min(length, Math.PI / 2))) * 0.92;
    // Taken from the finished last row with its shake, so that the inner edge lies just above the
    // real one.
    const [, y] = rings[ROWS][column];
    rings[ROWS + 1].push([WIDTH * inside * across, y + 0.04, BEHIND + DEPTH * inside * forward]);
  }
  return tube(rings, () => colour);
}

/**
 * An edge above 0.2 ends on the dome, like the forehead of crop. A lower one hangs straight down,
 * like the -2.6 at the back of long.
 */
const shells = {
  crop: { volume: [0.07, 0.04, 0.02, 0.05], edge: [0.66, 0.5, 0.12, -0.35] },
  quiff: {
    volume: [0.28, 0.12, 0.04, 0.06],
    edge: [0.68, 0.5, 0.1, -0.35],
    sweep: 0.08,
    ragged: 0.09,
  },
  side: { volume: [0.2, 0.16, 0.08, 0.1], edge: [0.56, 0.42, 0.02, -0.4], sweep: 0.2 },
  mop: { volume: [0.2, 0.18, 0.16, 0.16], edge: [0.36, 0.3, -0.2, -0.6], ragged: 0.14 },
  afro: {
    volume: [0.42, 0.5, 0.55, 0.5],
    edge: [0.66, 0.46, -0.3, -0.5],
    flare: -0.5,
    ragged: 0.07,
  },
  bob: { volume: [0.14, 0.16, 0.18, 0.16], edge: [0.32, 0.3, -0.85, -0.75], flare: 0.1 },
  parted: {
    volume: [0.12, 0.12, 0.14, 0.14],
    edge: [0.72, 0.34, -0.95, -0.9],
    flare: 0.12,
    sweep: 0.12,
  },
  long: {
    volume: [0.12, 0.14, 0.14, 0.14],
    edge: [0.7, 0.4, -2.3, -2.6],
    flare: 0.1,
    sweep: 0.1,
  },
  waves: {
    volume: [0.2, 0.22, 0.26, 0.24],
    edge: [0.66, 0.4, -1.7, -2],
    flare: 0.16,
    sweep: 0.14,
    ragged: 0.13,
  },
  fringe: { volume: [0.12, 0.12, 0.12, 0.12], edge: [0.3, 0.28, -1.9, -2.2], flare: 0.05 },
  scarf: {
    volume: [0.09, 0.1, 0.1, 0.12],
    edge: [0.6, 0.3, -1.35, -1.6],
    flare: 0.02,
    ragged: 0.03,
  },
  tied: { volume: [0.07, 0.06, 0.05, 0.06], edge: [0.68, 0.48, 0.06, -0.3] },
} satisfies Record<string, Shell>;

type Extra = (colour: string, chance: Chance) => Face[];

const locks =
  (places: readonly Vec[], radius: number | Vec, ragged = 0.3): Extra =>
  (colour, chance) =>
    places.flatMap((place) => lump(place, radius, colour, { chance, ragged }));

/**
 * Goes down and slightly outwards and forwards, from 0.72, -0.35, 0.18 to 0.96, -1.97, 0.6 on side
 * 1.
 */
const braid = (side: number) =>
  [0, 1, 2, 3, 4, 5, 6].map((link): Vec => [
    side * (0.72 + 0.04 * link),
    -0.35 - link * 0.27,
    0.18 + 0.07 * link,
  ]);

/**
 * Angle 0 is the crown. The steps go from -0.75, above the forehead, to 1.35, low at the back.
 */
const crest = [0, 1, 2, 3, 4, 5].map((step): Vec => {
  const angle = -0.75 + step * 0.42;
  return [0, LEVEL + 0.98 * Math.cos(angle), BEHIND - 0.95 * Math.sin(angle)];
});

/**
 * Spreads points over a dome from the top, where up is 1, to just below its middle at -0.15. The
 * filter then removes those at the front unless they are high, which keeps the face free.
 */
const curls = Array.from({ length: 46 }, (_, index): Vec => {
  const up = 1 - (index / 45) * 1.15;
  const around = Math.sqrt(1 - up ** 2);
  // The golden angle distributes the curls evenly.
  const angle = index * 2.4;
  return [
    0.8 * around * Math.sin(angle),
    LEVEL + 0.95 * up,
    BEHIND + 0.92 * around * Math.cos(angle),
  ];
}).filter(([, y, z]) => z < 0.25 || y > 0.72);

const ponytail: [Vec, Vec][] = [
  [
    [0.1, 1.1, -0.75],
    [0.24, 0.24, 0.24],
  ],
  [
    [0.55, 0.75, -0.95],
    [0.34, 0.5, 0.3],
  ],
  [
    [0.95, 0.05, -0.85],
    [0.3, 0.62, 0.26],
  ],
  [
    [1.08, -0.75, -0.7],
    [0.2, 0.6, 0.2],
  ],
];

const BUNS: Vec[] = [
  [0.55, 1.12, -0.1],
  [-0.55, 1.12, -0.1],
];

/** Haircuts with something added. */
const dressedUp = {
  bun: ['tied', locks([[0, 1.32, -0.25]], 0.36)],
  buns: ['tied', locks(BUNS, 0.3)],
  pony: [
    'tied',
    (colour, chance) =>
      ponytail.flatMap(([at, size]) => lump(at, size, colour, { chance, ragged: 0.2 })),
  ],
  braids: ['parted', locks([...braid(1), ...braid(-1)], 0.17)],
  crest: ['crop', locks(crest, [0.14, 0.32, 0.26], 0.4)],
  curls: ['tied', locks(curls, 0.265)],
} satisfies Record<string, [keyof typeof shells, Extra]>;

export type Cut = keyof typeof shells | keyof typeof dressedUp | 'bald';
/**
 * Object.keys returns plain strings, hence the cast.
 */
export const cuts = ['bald', ...Object.keys(shells), ...Object.keys(dressedUp)] as Cut[];

export function hair(cut: Cut, colour: string, chance: Chance): Face[] {
  if (cut === 'bald') return [];
  if (!(cut in dressedUp)) return shell(shells[cut as keyof typeof shells], colour, chance);
  // The shell of the base cut comes first, so its draws from chance precede those of the lumps.
  const [base, extra] = dressedUp[cut as keyof typeof dressedUp];
  return [...shell(shells[base], colour, chance), ...extra(colour, chance)];
}

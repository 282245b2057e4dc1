/*
 * Holds the patterns that fill a card, each a function from colours and a source of chance to SVG.
 * Most place small shapes through `tiled`, whose extra row and column carry the grid past the
 * card's edges, so the caller has to clip. Patterns with gaps need a ground painted below them.
 */
import { heartOutline } from '../brand/heart';
import { corners } from '../solids/bodies';
import { mesh } from '../tools/mesh';
import { pick, type Chance } from '../tools/random';
import { facet, place } from '../tools/svg';

export const CARD = [750, 1025] as const;
const [WIDTH, HEIGHT] = CARD;

/** Covers a whole card with a pattern in the given colours. */
export type Motif = (colours: string[], chance: Chance) => string;

const times = (count: number, draw: (index: number) => string) =>
  Array.from({ length: count }, (_, index) => draw(index)).join('');

/** One thing in each cell of a grid. Every other row may be moved by half a cell. */
const tiled = (cell: number, isShifted: boolean, draw: (x: number, y: number) => string) =>
  times(Math.ceil(HEIGHT / cell) + 1, (row) =>
    times(Math.ceil(WIDTH / cell) + 1, (column) =>
      draw((column + (isShifted ? (row % 2) / 2 : 0)) * cell, row * cell),
    ),
  );

/**
 * Centres the outline on 0 and shrinks it from 700 to 20 wide, so that it can be placed like the
 * other small shapes.
 */
const heart = heartOutline.map(([x, y]): [number, number] => [(x - 350) / 35, (y - 300) / 35]);

/**
 * `satisfies` checks each pattern but keeps the exact names, from which `Look` takes its type for
 * `motif`.
 */
export const motifs = {
  dots: (colours, chance) =>
    tiled(
      38,
      true,
      (x, y) => `<circle cx="${x}" cy="${y}" r="11" fill="${pick(colours, chance)}"/>`,
    ),

  // The largest comes first, and each later one covers all but a rim of 14. From ring 10 on, SVG
  // limits the horizontal radius to half the width: 260 becomes 235.
  rings: (colours) =>
    times(
      12,
      (ring) =>
        `<rect x="${ring * 14}" y="${ring * 14}" width="${WIDTH - ring * 28}" height="${HEIGHT - ring * 28}" ` +
        `rx="${ring * 26}" fill="${colours[ring % colours.length]}"/>`,
    ),

  // Turned by 45 degrees, the bars that cross the lower right corner start far beyond the card's
  // width of 750, hence 40 of them, up to 39 × 48 = 1872.
  stripes: (colours) =>
    times(40, (at) =>
      place(
        at * 48,
        -20,
        1,
        `<rect width="11" height="1600" fill="${colours[at % colours.length]}"/>`,
        45,
      ),
    ),

  confetti: (colours, chance) =>
    tiled(42, true, (x, y) => {
      const colour = pick(colours, chance);
      const zigzag = `<path d="M-16 4l8 -9l8 9l8 -9l8 9" fill="none" stroke="${colour}" stroke-width="6"/>`;
      return place(
        x,
        y,
        1,
        chance() < 0.5 ? zigzag : facet(corners(3, 13), colour),
        chance() * 360,
      );
    }),

  // Squares of 21 in cells of 25 leave lines of 4 between them, where the ground shows.
  pixels: (colours, chance) =>
    tiled(25, false, (x, y) => {
      const colour = pick(colours, chance);
      return `<rect x="${x + 2}" y="${y + 2}" width="21" height="21" rx="3" fill="${colour}"/>`;
    }),

  sparkles: (colours, chance) =>
    tiled(40, true, (x, y) =>
      place(x, y, 0.5 + chance() * 0.8, facet(corners(8, 17, 0.32), pick(colours, chance))),
    ),

  bubbles: (colours, chance) =>
    tiled(46, true, (x, y) => {
      const radius = 12 + chance() * 24;
      return `<circle cx="${x}" cy="${y}" r="${radius}" fill="${pick(colours, chance)}" opacity="0.7"/>`;
    }),

  facets: (colours, chance) =>
    mesh(WIDTH, HEIGHT, 80, chance)
      .map((triangle) => facet(triangle, pick(colours, chance)))
      .join(''),

  hearts: (colours, chance) =>
    tiled(40, true, (x, y) => place(x, y, 1.3, facet(heart, pick(colours, chance)))),

  // 48 rays at 7.5 degrees close the circle. Each is about 3.8 degrees wide, so the ground shows
  // between them, and its length of 900 exceeds the 703 to the farthest corner.
  rays: (colours) =>
    times(48, (ray) =>
      place(
        WIDTH / 2,
        HEIGHT * 0.42,
        1,
        `<path d="M0 0L-30 -900H30z" fill="${colours[ray % colours.length]}"/>`,
        ray * 7.5,
      ),
    ),
} satisfies Record<string, Motif>;

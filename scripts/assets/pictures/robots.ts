/*
 * Draws six robots, each described by one entry of `robots`, and saves them as PNGs. The small
 * builders at the top make the things around a robot as ready SVG text, which an entry hands over
 * as `behind`, `held` or `between`. Those things use the robot's own coordinates, so they move and
 * grow with it when `robotScene` places it on the page.
 */
import { saveAsset } from '../files';
import { robot, type Robot } from '../figures/robot';
import { NAVY } from '../palette';
import { ball, corners, limb, plate, slab } from '../solids/bodies';
import { DARK, draw, groupPaint, paintOf } from '../solids/paint';
import { at, posed, sized, turned } from '../solids/pose';
import { place, render } from '../svg';

const PAGE = 360;

const cord = (path: string, colour = NAVY) =>
  `<path d="${path}" fill="none" stroke="${colour}" stroke-width="8" stroke-linecap="round"/>`;

/**
 * The thickness follows the size, so small stars keep the same proportions: size 15 is 10.5 thick.
 */
const star = (x: number, y: number, size: number, group: number, lean = 0) =>
  draw(
    slab(corners(10, size, 0.52), size * 0.7),
    groupPaint(group),
    posed(turned(12, -18, lean), at(x, y)),
  );

/**
 * The outline lies evenly around 0, from -11 to 11 and -20 to 20, so the bolt leans and grows
 * about its own middle.
 */
const bolt = (x: number, y: number, size: number, lean: number) =>
  draw(
    slab(
      [
        [3, -20],
        [-11, 3],
        [-1, 3],
        [-5, 20],
        [11, -5],
        [1, -5],
        [8, -20],
      ],
      8,
    ),
    groupPaint(7),
    posed(sized(size), turned(0, -20, lean), at(x, y)),
  );

/**
 * Flat, unlike the solid star and bolt: a stroked hook and, below it, a dot in the same colour.
 */
const question = (x: number, y: number, size: number, colour: string, lean: number) =>
  place(
    x,
    y,
    size,
    `<path d="M-11 -9A11.5 11.5 0 1 1 4 2Q0 4 0 10" fill="none" stroke="${colour}" stroke-width="8" ` +
      `stroke-linecap="round"/><circle cx="0" cy="23" r="5" fill="${colour}"/>`,
    lean,
  );

const STEEL = paintOf('#8d93bb');

const plug = (x: number, y: number, lean: number) => {
  // The depth of 50 belongs to the shared pose, so prongs, body and sleeve stay in line. The
  // prongs start at -20, inside the body, which reaches from -23 to 7, so no gap shows.
  const pose = posed(turned(-10, 25, lean), at(x, y, 50));
  return (
    [-8, 8].map((side) => draw(limb([side, -20, 0], [side, -38, 0], 3.4), STEEL, pose)).join('') +
    draw(slab(plate(36, 30, 8), 22), DARK, posed(at(0, -8), pose)) +
    draw(limb([0, 6, 0], [0, 20, 0], 9, 5), DARK, pose)
  );
};

/**
 * The handle ends at -33. The head's lower edge, 4 - 34 = -30, overlaps it by 3 and hides the
 * joint. The dent between x -8 and 8 is the open jaw.
 */
const spanner = (x: number, y: number, lean: number) => {
  const pose = posed(turned(0, -14, lean), at(x, y, 60));
  return (
    draw(slab(plate(13, 66, 5), 10), DARK, pose) +
    draw(
      slab(
        [
          [-8, 4],
          [-19, -8],
          [-17, -26],
          [-8, -33],
          [-8, -17],
          [8, -17],
          [8, -33],
          [17, -26],
          [19, -8],
          [8, 4],
        ],
        12,
      ),
      DARK,
      posed(at(0, -34), pose),
    )
  );
};

/**
 * A tooth is first moved out by `size` and then turned, which carries it round the middle; the
 * other way round, all eight would sit in one place. At size 24 a tooth reaches from 18 to 30, and
 * the disc of radius 24, drawn later, covers its inner half. The hub is thicker than the disc and
 * so stands out from it.
 */
const cog = (x: number, y: number, size: number, group: number, lean: number) => {
  const teeth = Array.from({ length: 8 }, (_, i) => i * 45 + lean);
  const pose = posed(turned(10, -20), at(x, y));
  return (
    teeth
      .map((turn) =>
        draw(
          slab(plate(size * 0.42, size * 0.5, 2), size * 0.4),
          groupPaint(group),
          posed(at(0, -size), turned(0, 0, turn), pose),
        ),
      )
      .join('') +
    draw(slab(corners(16, size), size * 0.44), groupPaint(group), pose) +
    draw(slab(corners(10, size * 0.42), size * 0.5), DARK, pose)
  );
};

const spring = (top: number, bottom: number) =>
  Array.from({ length: 5 }, (_, i) => {
    // From -28 to 30 the five coils lie 14.5 apart: -28, -13.5, 1, 15.5 and 30. Each has a dark
    // back and, over it, a light front. The list is reversed at the end, so upper coils are drawn
    // over lower ones.
    const y = top + ((bottom - top) * i) / 4;
    return (
      cord(`M-19 ${y}C-19 ${y - 13} 19 ${y - 13} 19 ${y}`, '#5d638f') +
      cord(`M-19 ${y}C-19 ${y + 13} 19 ${y + 9} 19 ${y + 4}`, '#a3a9cc')
    );
  })
    .reverse()
    .join('');

const puff = (x: number, y: number, size: number, seed: number) =>
  draw(
    ball(2, 1, seed),
    ['#9aa0c4', '#b4b9d6', '#c9cde2', '#dcdfee', '#eceef7'],
    posed(sized(size), at(x, y)),
  );

/**
 * The keys are also the file names. `at` is the shift from the page's middle and the scale:
 * `robot_err4`, with its long neck, is drawn at 0.87 and 24 lower.
 */
const robots: Record<string, Robot & { at?: [number, number, number] }> = {
  confounded: {
    group: 4,
    mood: 'puzzled',
    head: [0, -10, 8],
    right: [98, -4, 84],
    left: [-84, 84, 10],
    behind: question(-134, -104, 1.15, '#EE2BAD', -16) + question(126, -118, 0.85, '#2096F2', 14),
    at: [0, 6, 1],
  },
  robot_err1: {
    group: 3,
    mood: 'sad',
    head: [-8, 8, -5],
    left: [-106, 44, 40],
    right: [82, 86, 10],
    behind: cord('M-106 56C-104 118 -172 100 -160 134S-80 152 -20 146'),
    held: plug(-114, 20, -22),
    at: [8, 4, 1],
  },
  robot_err2: {
    group: 5,
    mood: 'dizzy',
    head: [4, -12, 12],
    left: [-92, 40, 20],
    right: [96, 92, 10],
    lean: -3,
    antenna: 14,
    behind: star(-50, -138, 15, 7, -10) + star(70, -144, 13, 3, 14),
    held: star(-118, -92, 19, 7, 20) + star(120, -84, 17, 2, -14),
    at: [0, 10, 0.96],
  },
  robot_err3: {
    group: 2,
    mood: 'busy',
    head: [0, 10, -6],
    right: [104, 30, 40],
    left: [-86, 80, 20],
    behind: cog(-126, 118, 24, 7, 10) + cog(-138, 68, 15, 5, 30),
    held: spanner(110, 2, 16),
    at: [6, 6, 0.98],
  },
  robot_err4: {
    group: 7,
    mood: 'startled',
    neck: 44,
    head: [0, -8, -10],
    left: [-100, 14, 30],
    right: [100, 20, 30],
    between: spring(-28, 30),
    at: [0, 24, 0.87],
  },
  robot_err5: {
    group: 1,
    mood: 'sorry',
    head: [6, 10, 7],
    left: [-108, 40, 40],
    right: [108, 40, 40],
    antenna: -26,
    behind: puff(-6, -140, 15, 2) + puff(22, -152, 20, 3) + puff(48, -138, 13, 5),
    held: bolt(-112, -92, 1.05, -22) + bolt(122, -96, 0.9, 24),
    at: [0, 10, 0.96],
  },
};

export const robotScene = (name: string): string => {
  // `at` is meant for the page, so it is taken out before the rest goes to `robot`. Without one
  // the robot stands in the middle at full size. An unknown name throws here.
  const { at: [x, y, size] = [0, 0, 1], ...wish } = robots[name];
  // The shadow lies 152 below the robot's middle and scales with it: for `robot_err4` at 180 + 24
  // + 152 * 0.87 = 336.24.
  const ground = `<ellipse cx="${180 + x}" cy="${180 + y + 152 * size}" rx="${78 * size}" ry="${9 * size}" fill="${NAVY}" opacity="0.14"/>`;
  return ground + place(180 + x, 180 + y, size, robot(wish));
};

export async function drawRobots(): Promise<void> {
  for (const name of Object.keys(robots)) {
    // Depends on the key's spelling: under another name this robot would be rendered with 2 like
    // the rest.
    const size = name === 'confounded' ? 1 : 2;
    const picture = render(PAGE, PAGE, robotScene(name), size);
    saveAsset(
      `img/robot/${name}.png`,
      await picture.png({ palette: true, quality: 95, effort: 10 }).toBuffer(),
    );
  }
}

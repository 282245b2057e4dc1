/*
 * Draws seven robots as SVG scenes and saves them as PNG files in img/robot. The table `robots`
 * has one entry per file name, with the wishes that go to `robot` and ready SVG for the things
 * around it. The helpers before the table make that SVG, so they run while the module loads.
 * `drawRobots` then takes the names one after another, and `robotScene` puts the robot over its
 * shadow on a square page.
 */
import { read } from '../brand/heart';
import { NAVY } from '../brand/palette';
import { robot, type Robot } from '../figures/robot';
import { bolt, cog, question, shadow, star, STEEL } from '../figures/things';
import { ball, limb, plate, slab } from '../solids/bodies';
import { DARK, draw, groupPaint } from '../solids/paint';
import { at, posed, sized, turned } from '../solids/pose';
import { saveAsset } from '../tools/files';
import { place, render } from '../tools/svg';

const PAGE = 360;

const cord = (path: string, colour = NAVY) =>
  `<path d="${path}" fill="none" stroke="${colour}" stroke-width="8" stroke-linecap="round"/>`;

/**
 * The three parts share one `pose`, so the plug leans and moves as one piece. The prongs come
 * first in the SVG, and the housing is painted over them where they meet.
 */
const plug = (x: number, y: number, lean: number) => {
  const pose = posed(turned(-10, 25, lean), at(x, y, 50));
  return (
    [-8, 8].map((side) => draw(limb([side, -20, 0], [side, -38, 0], 3.4), STEEL, pose)).join('') +
    draw(slab(plate(36, 30, 8), 22), DARK, posed(at(0, -8), pose)) +
    draw(limb([0, 6, 0], [0, 20, 0], 9, 5), DARK, pose)
  );
};

/**
 * The jaw is an outline with a notch 16 wide, from x -8 to 8, that is open at the top. It is
 * shifted 34 up within the handle's own pose, so both turn together.
 */
const spanner = (x: number, y: number, lean: number) => {
  const pose = posed(turned(0, -14, lean), at(x, y, 60));
  return (
    draw(slab(plate(13, 66, 5), 10), DARK, pose) +
    draw(
      slab(read('-8,4 -19,-8 -17,-26 -8,-33 -8,-17 8,-17 8,-33 17,-26 19,-8 8,4'), 12),
      DARK,
      posed(at(0, -34), pose),
    )
  );
};

const spring = (top: number, bottom: number) =>
  Array.from({ length: 5 }, (_, i) => {
    // Five coils at equal distances: from -28 to 30 they lie at -28, -13.5, 1, 15.5 and 30. A coil
    // is a dark curve that bends up and a light one that bends down over it. The list is reversed
    // before joining, so that an upper coil is painted over the one below.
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
 * The keys become file names. `at` is the shift from the middle of the page and the size; it is
 * used here and not passed to `robot`. Things in `behind` and `held` have positions of their own,
 * so a plug and its cord must be moved together.
 */
const robots: Record<string, Robot & { at?: [number, number, number] }> = {
  confounded: {
    group: 4,
    mood: 'puzzled',
    head: [0, -10, 8],
    right: [98, -4, 84],
    left: [-84, 84, 10],
    behind:
      place(-134, -104, 1.15, question('#EE2BAD'), -16) +
      place(126, -118, 0.85, question('#2096F2'), 14),
    at: [0, 6, 1],
  },
  confused: {
    group: 2,
    mood: 'puzzled',
    head: [4, 12, -12],
    left: [-112, 30, 40],
    right: [112, 30, 40],
    antenna: 20,
    behind:
      place(-140, -70, 1, question('#AC47E8'), -20) +
      place(132, -112, 1.2, question('#FFA000'), 16),
    at: [0, 8, 0.98],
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
    behind:
      star(15, 7, posed(turned(0, 0, -10), at(-50, -138))) +
      star(13, 3, posed(turned(0, 0, 14), at(70, -144))),
    held:
      star(19, 7, posed(turned(0, 0, 20), at(-118, -92))) +
      star(17, 2, posed(turned(0, 0, -14), at(120, -84))),
    at: [0, 10, 0.96],
  },
  robot_err3: {
    group: 2,
    mood: 'busy',
    head: [0, 10, -6],
    right: [104, 30, 40],
    left: [-86, 80, 20],
    behind:
      cog(24, groupPaint(7), posed(turned(0, 0, 10), at(-126, 118))) +
      cog(15, groupPaint(5), posed(turned(0, 0, 30), at(-138, 68))),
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
    held:
      bolt(1.05, posed(turned(0, 0, -22), at(-112, -92))) +
      bolt(0.9, posed(turned(0, 0, 24), at(122, -96))),
    at: [0, 10, 0.96],
  },
};

const robotScene = (name: string): string => {
  const { at: [x, y, size] = [0, 0, 1], ...wish } = robots[name];
  // The shadow follows the robot's shift and size. For `robot_err4`, with 0, 24 and 0.87, it lies
  // at 180 + 24 + 152 * 0.87 = 336.24, still inside the page of 360.
  const ground = shadow(180 + x, 180 + y + 152 * size, 78 * size);
  return ground + place(180 + x, 180 + y, size, robot(wish));
};

export async function drawRobots(): Promise<void> {
  for (const name of Object.keys(robots)) {
    const size = name === 'confounded' ? 1 : 2;
    const picture = render(PAGE, PAGE, robotScene(name), size);
    saveAsset(
      `img/robot/${name}.png`,
      await picture.png({ palette: true, quality: 95, effort: 10 }).toBuffer(),
    );
  }
}

/*
 * Writes the heart as a Lottie animation of 54 frames, at 30 a second. Each triangle becomes a
 * shape group with its own colour and its own list of sizes, and `brandTurns` delays that list, so
 * the triangles shrink one after another and not together.
 */
import { brandColours, brandTurns } from '../brandHeart';
import { saveAsset } from '../files';
import { heart, HEART_HEIGHT, HEART_WIDTH, type Point } from '../heart';

const SIZE = 160;
const FRAMES = 54;
const FRAMES_A_SECOND = 30;
const MOMENTS = 12;
const SCALE = (SIZE * 0.9) / HEART_WIDTH;

const round = (value: number, decimals = 2) => Number(value.toFixed(decimals));

/** How large a triangle is: each shrinks and grows again once in a round, 0 to 1. */
const sizeAt = (round: number) => {
  // Brings any number into 0 to 1, also a negative one: -0.25 becomes 0.75. The shrinking takes
  // the first 0.55 of a round, so 0.75 / 0.55 = 1.36 means full size.
  const part = (((round % 1) + 1) % 1) / 0.55;
  // Halfway, at round 0.275, the sine is 1 and the size is 1 - 0.92 = 0.08, so a triangle doesn't
  // vanish.
  return part < 1 ? 1 - 0.92 * Math.sin(Math.PI * part) ** 2 : 1;
};

function triangleLayer({ points }: { points: Point[] }, index: number) {
  const corners = points.map(([x, y]): Point => [
    SIZE / 2 + (x - HEART_WIDTH / 2) * SCALE,
    SIZE / 2 + (y - HEART_HEIGHT / 2) * SCALE,
  ]);
  // The corners are stored relative to this middle, and the group is moved to it. So a triangle
  // shrinks towards itself, not towards the page's corner.
  const middle = [0, 1].map((axis) => corners.reduce((sum, corner) => sum + corner[axis], 0) / 3);
  const rgb = [1, 3, 5].map((at) => parseInt(brandColours[index].slice(at, at + 2), 16) / 255);
  // One more key than there are moments: the last, at frame 54, is a whole round after the first
  // and has the same size, so the loop closes without a jump. The handles at 0 and 1 make straight
  // changes between keys.
  const sizes = Array.from({ length: MOMENTS + 1 }, (_, moment) => ({
    t: (moment * FRAMES) / MOMENTS,
    s: [0, 1].map(() => round(100 * sizeAt(moment / MOMENTS - brandTurns[index]), 1)),
    i: { x: [1], y: [1] },
    o: { x: [0], y: [0] },
  }));
  // A value that doesn't change: `a` is 0, where the sizes below have 1 and a list of keys.
  const still = (value: unknown) => ({ a: 0, k: value });

  return {
    ty: 'gr',
    it: [
      {
        ty: 'sh',
        ks: still({
          c: true,
          v: corners.map((corner) => corner.map((value, axis) => round(value - middle[axis]))),
          i: corners.map(() => [0, 0]),
          o: corners.map(() => [0, 0]),
        }),
      },
      { ty: 'fl', c: still([...rgb.map((value) => round(value, 3)), 1]), o: still(100), r: 1 },
      {
        ty: 'tr',
        p: still(middle.map((value) => round(value))),
        a: still([0, 0]),
        s: { a: 1, k: sizes },
        r: still(0),
        o: still(100),
      },
    ],
  };
}

/** The heart as a waiting sign: a gap runs round its wheel of colours. */
export async function drawBusyAnimation(): Promise<void> {
  const still = (value: unknown) => ({ a: 0, k: value });
  const animation = {
    v: '5.7.0',
    nm: 'busy',
    fr: FRAMES_A_SECOND,
    ip: 0,
    op: FRAMES,
    w: SIZE,
    h: SIZE,
    ddd: 0,
    assets: [],
    layers: [
      {
        ddd: 0,
        ind: 1,
        ty: 4,
        nm: 'heart',
        sr: 1,
        ks: {
          o: still(100),
          r: still(0),
          p: still([0, 0, 0]),
          a: still([0, 0, 0]),
          s: still([100, 100, 100]),
        },
        ao: 0,
        shapes: heart.map(triangleLayer),
        ip: 0,
        op: FRAMES,
        st: 0,
        bm: 0,
      },
    ],
  };
  saveAsset('loader/busy.json', JSON.stringify(animation));
}

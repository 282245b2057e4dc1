/*
 * Draws one glow for each colour group after the first entry, as a square picture in a single
 * colour whose opacity varies. The heart's outline is scaled to its place in the picture, and the
 * distance of each pixel from that outline decides its opacity. The opacities are the same for all
 * groups, so they are worked out once and only the colour changes from file to file.
 */
import sharp from 'sharp';

import { HEART_HEIGHT, HEART_WIDTH, heartOutline, type Point } from '../brand/heart';
import { groups } from '../brand/palette';
import { mix } from '../tools/colour';
import { saveAsset } from '../tools/files';

const SIZE = 800;
// The glow lies over the heart of the vote screen, which has this part of the picture's width.
const HEART_PART = 0.383;
const STRONGEST = 150;

const scale = (SIZE * HEART_PART) / HEART_WIDTH;
const outline = heartOutline.map(([x, y]): Point => [
  SIZE / 2 + (x - HEART_WIDTH / 2) * scale,
  SIZE / 2 + (y - HEART_HEIGHT / 2) * scale,
]);
const edges = outline.map((from, i) => [from, outline[(i + 1) % outline.length]]);

/** The distance of a point from the heart's edge. Negative inside. */
function distance(x: number, y: number): number {
  let nearest = Infinity;
  let isInside = false;
  for (const [[ax, ay], [bx, by]] of edges) {
    const [dx, dy] = [bx - ax, by - ay];
    // 0 at the edge's start and 1 at its end, for the nearest point on its line. Neighbouring
    // outline points must differ, or this is 0/0 and the NaN stays in nearest.
    const part = ((x - ax) * dx + (y - ay) * dy) / (dx * dx + dy * dy);
    const along = Math.min(1, Math.max(0, part));
    nearest = Math.min(nearest, Math.hypot(x - ax - along * dx, y - ay - along * dy));
    // An odd number of edges crossed by a level line from the point means inside. A level edge
    // fails the first test, so dy is not 0 in the division.
    if (ay > y !== by > y && x < ax + (dx * (y - ay)) / dy) isInside = !isInside;
  }
  return isInside ? -nearest : nearest;
}

const smooth = (part: number) => {
  const inside = Math.min(1, Math.max(0, part));
  return inside * inside * (3 - 2 * inside);
};

/** Strongest just outside the heart, weak on it, and nothing at the edge of the picture. */
const strengths = () =>
  Float64Array.from({ length: SIZE * SIZE }, (_, i) => {
    const [x, y] = [(i % SIZE) + 0.5, Math.floor(i / SIZE) + 0.5];
    const away = distance(x, y);
    // 1 up to 152 pixels from the middle, then falling to 0 at 392.
    const rim = smooth((SIZE * 0.49 - Math.hypot(x - SIZE / 2, y - SIZE / 2)) / (SIZE * 0.3));
    // Both formulas give 1 on the edge, so no seam shows. At 46 pixels inside 0.12 is left, and at
    // 105 pixels outside about 0.37.
    return (
      rim * (away < 0 ? 0.12 + 0.88 * smooth(1 + away / 46) : Math.exp(-((away / 105) ** 1.4)))
    );
  });

export async function drawHeartGlows(): Promise<void> {
  const alpha = strengths().map((strength) => Math.round(STRONGEST * strength));
  for (let group = 1; group < groups.length; group++) {
    const colour = mix(groups[group].light, groups[group].shades[3], 0.5);
    const rgb = [1, 3, 5].map((from) => parseInt(colour.slice(from, from + 2), 16));
    const pixels = Buffer.alloc(SIZE * SIZE * 4);
    alpha.forEach((strength, i) => pixels.set([...rgb, strength], i * 4));
    const picture = sharp(pixels, { raw: { width: SIZE, height: SIZE, channels: 4 } });
    saveAsset(
      `img/heart_glow/${group}_glow.png`,
      await picture.png({ palette: true, quality: 100, dither: 0, effort: 10 }).toBuffer(),
    );
  }
}

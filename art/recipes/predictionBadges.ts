/*
 * Draws thirteen badges and five backgrounds for ranks. Faceted stones are the building block:
 * rays, stars and medal bodies all come from one function that raises an outline to a flat top or
 * a point. The paints list their shades from dark to light, and the first also colours the rims
 * and the ground's deepest tone. Badges are numbered by rank, so the order of their paints must
 * match the keys of the levels.
 */
import type { Point } from '../brand/heart';
import { NAVY } from '../brand/palette';
import { corners, type Body } from '../solids/bodies';
import { draw, type Paint } from '../solids/paint';
import type { Vec } from '../solids/pose';
import { mix } from '../tools/colour';
import { saveAsset } from '../tools/files';
import { mesh, middleOf } from '../tools/mesh';
import { randomFrom } from '../tools/random';
import { facet, place, render } from '../tools/svg';

const BRONZE = ['#5e2a10', '#93481c', '#c6702f', '#e8a063', '#ffd9b0'];
const SILVER = ['#434c6b', '#737e9c', '#a9b3cb', '#d8deec', '#ffffff'];
const GOLD = ['#8a4f00', '#cf8500', '#ffb90f', '#ffdb5e', '#fff6c9'];
const DIAMOND = ['#124b9c', '#1589dd', '#3cc8f5', '#9cf0ff', '#ffffff'];
const NOVA = ['#4d1191', '#9827dc', '#ee2bad', '#ff8fd8', '#ffe9f8'];

const flat = ([x, y]: Point): Vec => [x, y, 0];

/** A cut stone. It rises from its outline to a flat top, or to a point if `table` is 0. */
function stone(outline: Point[], table: number, height: number, paint: Paint): string {
  const [midX, midY] = middleOf(outline);
  // With a table of 0.7 a corner 100 from the middle ends 70 from it. With 0 the top corners all
  // meet in the middle, so the slopes narrow to triangles and the flat top is left out below.
  const top = outline.map(([x, y]): Vec => [
    midX + (x - midX) * table,
    midY + (y - midY) * table,
    height,
  ]);
  const slopes: Body = outline.map((corner, i) => {
    const next = (i + 1) % outline.length;
    return [flat(corner), flat(outline[next]), top[next], top[i]];
  });
  const rim = facet(outline, paint[0], 7);
  return rim + draw([outline.map(flat), ...slopes, ...(table ? [top] : [])], paint);
}

/** A pointed leaf from the middle outwards. `degrees` is its angle from straight up. */
function ray(degrees: number, length: number, breadth: number, paint: Paint): string {
  const [sin, cos] = [Math.sin, Math.cos].map((of) => of((degrees * Math.PI) / 180));
  const outline: Point[] = [
    [0, 0],
    [-breadth, -0.62 * length],
    [0, -length],
    [breadth, -0.62 * length],
  ];
  // Turns clockwise, because y points down: at 90 degrees the tip 0, -length moves to length, 0.
  const turned = outline.map(([x, y]): Point => [x * cos - y * sin, x * sin + y * cos]);
  return stone(turned, 0, breadth, paint);
}

const pair = (degrees: number, length: number, breadth: number, paint: Paint) =>
  ray(-degrees, length, breadth, paint) + ray(degrees, length, breadth, paint);

const star = (radius: number, paint: Paint) =>
  stone(corners(10, radius, 0.48), 0, radius * 0.42, paint);

/**
 * The darkest shade is barely lightened, because it draws the rim that sets a star off from the
 * stone beneath.
 */
const lighter = (paint: Paint) => paint.map((shade, i) => mix(shade, '#ffffff', i ? 0.6 : 0.1));

/** The steps have different outlines, which are visible at any size. */
function medal(step: number, paint: Paint): string {
  const wings = pair(118, 140, 30, paint) + pair(88, 172, 34, paint);
  const crown = pair(58, 186, 34, paint) + pair(28, 160, 28, paint) + ray(0, 182, 32, paint);
  // Step 1 has crown and wings, step 2 only wings and step 3 neither, but a larger body.
  const behind = [crown + wings, wings, ''][step - 1];
  const body = stone(corners(6, step === 3 ? 132 : 112), 0.7, 40, paint);
  // The upright ray is 182 long. Around 180 its tip would stand at -2, outside the picture, so
  // step 1 moves down to 204.
  return place(180, step === 1 ? 204 : 180, 1, behind + body + star(66, lighter(paint)));
}

function supernova(): string {
  const rays = (start: number, length: number, breadth: number, paint: Paint) =>
    [0, 1, 2, 3, 4].map((i) => ray(start + 72 * i, length, breadth, paint)).join('');
  const sparks = rays(18, 140, 17, DIAMOND) + rays(54, 140, 17, DIAMOND) + rays(36, 164, 30, GOLD);
  return place(180, 186, 1, sparks + star(180, NOVA) + star(84, lighter(GOLD)));
}

const WIDTH = 1290;
const HEIGHT = 780;

/** Triangles in the level's colour, bright behind the badge and dark below the text. */
function ground(paint: Paint, seed: number): string {
  const random = randomFrom(seed);
  const deep = mix(paint[0], NAVY, 0.6);
  return mesh(WIDTH, HEIGHT, 190, random)
    .map((shape) => {
      const [x, y] = middleOf(shape);
      // The light fades to 0 at 720 from a point at 55% of the height. At the centre of the lower
      // edge, 351 away, it is still about 0.51.
      const near = Math.max(0, 1 - Math.hypot(x - WIDTH / 2, y - HEIGHT * 0.55) / 720);
      return facet(shape, mix(deep, paint[1], 0.55 * near + 0.16 * random()), 1.5);
    })
    .join('');
}

const levels = { '1': NOVA, '2-4': DIAMOND, '5-7': GOLD, '8-10': SILVER, '11-13': BRONZE };

export async function drawPredictionBadges(): Promise<void> {
  const save = async (name: string, width: number, height: number, content: string) => {
    const picture = render(width, height, content).png({ palette: true, quality: 95, effort: 10 });
    saveAsset(`img/predBadges/${name}.png`, await picture.toBuffer());
  };
  const medals = [DIAMOND, GOLD, SILVER, BRONZE].flatMap((paint) =>
    [1, 2, 3].map((step) => medal(step, paint)),
  );
  // The supernova is badge1 and three steps follow per paint, so the second gold one becomes
  // badge6, within the level 5-7.
  for (const [index, badge] of [supernova(), ...medals].entries()) {
    await save(`badge${index + 1}`, 360, 360, badge);
  }
  for (const [steps, paint] of Object.entries(levels)) {
    await save(`bgs/rank${steps}`, WIDTH, HEIGHT, ground(paint, parseInt(steps, 10)));
  }
}

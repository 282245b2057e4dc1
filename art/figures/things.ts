/*
 * A kit of props, each returned as SVG text for a pose that the caller chooses. Solids are slabs,
 * balls, limbs and blocks, drawn from back to front because a later string covers an earlier one.
 * Things that show a picture pass through `panel`, which lays flat content on the front of a slab.
 * A prop's own tilt or scale comes before the caller's pose, so it can be placed anywhere without
 * changing its shape.
 */
import { type Point, read } from '../brand/heart';
import { NAVY } from '../brand/palette';
import { ball, corners, limb, plate, slab } from '../solids/bodies';
import { block, DARK, draw, groupPaint, laid, type Paint, paintOf, WHITE } from '../solids/paint';
import { at, type Pose, posed, sized, turned } from '../solids/pose';
import { place } from '../tools/svg';

export const STEEL = paintOf('#8d93bb');

/**
 * Writes the outline as "x,y x,y", for a polygon's `points`.
 */
const points = (outline: Point[]) => outline.map((point) => point.join()).join(' ');

/** A flat thing with a picture on its front. The middle of `content` is at 0,0. */
function panel(
  outline: Point[],
  depth: number,
  paint: Paint,
  pose: Pose,
  content: string,
  id = '',
) {
  // Without an id, no clip shape is written and the content may run over the edge, as on a card or
  // a bubble. With one, the id must be unique in the finished SVG, because `url(#…)` finds shapes
  // by id across the whole document.
  const cut = id && `<clipPath id="${id}"><polygon points="${points(outline)}"/></clipPath>`;
  return (
    draw(slab(outline, depth), paint, pose) +
    laid(
      posed(at(0, 0, depth / 2), pose),
      `${cut}<g${id && ` clip-path="url(#${id})"`}>${content}</g>`,
    )
  );
}

/**
 * The thickness grows with the size: a star of 20 is 14 thick. The small tilt lets its sides show.
 */
export const star = (size: number, group: number, pose: Pose) =>
  draw(slab(corners(10, size, 0.52), size * 0.7), groupPaint(group), posed(turned(12, -18), pose));

/**
 * Here `size` is a factor and not a radius. The outline is 40 high, so 2 makes a bolt that is 80
 * high before it is turned.
 */
export const bolt = (size: number, pose: Pose) =>
  draw(
    slab(read('3,-20 -11,3 -1,3 -5,20 11,-5 1,-5 8,-20'), 8),
    groupPaint(7),
    posed(sized(size), turned(0, -20), pose),
  );

/** A question mark about 46 high. */
export const question = (colour: string, pen = 8) =>
  place(
    0,
    -1.5,
    1,
    `<path d="M-11 -9A11.5 11.5 0 1 1 4 2Q0 4 0 10" fill="none" stroke="${colour}" stroke-width="${pen}" ` +
      `stroke-linecap="round" stroke-linejoin="round"/><circle cx="0" cy="23" r="${pen * 0.62}" fill="${colour}"/>`,
  );

/**
 * The hole is a solid disc in its own paint, so what is behind the cog doesn't show through it.
 */
export function cog(size: number, paint: Paint, pose: Pose, hole: Paint = DARK): string {
  const tilted = posed(turned(10, -20), pose);
  // Each tooth is moved up to the rim first and then swung round the middle in steps of 45
  // degrees. The other way round, all eight would stay at the top and only spin in place. With a
  // size of 40, a tooth reaches from 30 to 50 from the middle.
  const teeth = Array.from({ length: 8 }, (_, i) =>
    draw(
      slab(plate(size * 0.42, size * 0.5, 2), size * 0.4),
      paint,
      posed(at(0, -size), turned(0, 0, i * 45), tilted),
    ),
  );
  // The disc covers the inner halves of the teeth. The hole has to be last and also the thickest:
  // for a size of 40, the teeth are 16 thick, the disc 17.6 and the hole 20, so its front lies
  // just ahead of the disc.
  return (
    teeth.join('') +
    draw(slab(corners(16, size), size * 0.44), paint, tilted) +
    draw(slab(corners(10, size * 0.42), size * 0.5), hole, tilted)
  );
}

/** A collector's card, 66 x 92, with its picture on it. */
export const card = (paint: Paint, pose: Pose, content: string) =>
  panel(plate(66, 92, 8, 2), 5, WHITE, pose, '') +
  panel(plate(56, 82, 5, 2), 1, paint, posed(at(0, 0, 3), pose), content);

/** A phone, 70 x 132. `id` names the shape that cuts its picture. */
export const phone = (pose: Pose, content: string, id: string) =>
  draw(slab(plate(78, 142, 13, 3), 9), DARK, pose) +
  panel(plate(70, 134, 10, 3), 1, WHITE, posed(at(0, 0, 5), pose), content, id);

/** A television, 150 x 92, on its foot. */
export const television = (pose: Pose, content: string, id: string) =>
  draw(limb([0, 46, -4], [0, 66, -4], 9), STEEL, pose) +
  draw(slab(plate(74, 10, 4), 26), STEEL, posed(at(0, 68), pose)) +
  draw(slab(plate(162, 104, 10, 2), 12), DARK, pose) +
  panel(plate(150, 92, 5, 2), 1, DARK, posed(at(0, 0, 7), pose), content, id);

/** A crystal ball, 100 wide. */
export const crystal = (group: number, pose: Pose, content = '') =>
  draw(limb([0, 34, 0], [0, 60, 0], 30, 42, 10), DARK, pose) +
  draw(ball(2, 1, 13), groupPaint(group), posed(sized(50), pose)) +
  laid(posed(at(0, 0, 50), pose), content);

/** A trophy, 100 high. */
export function trophy(pose: Pose, group = 7): string {
  const gold = groupPaint(group);
  // Three limbs in a chain, each starting where the one before ends, so the bend has no gaps.
  // `side` mirrors it.
  const handle = (side: -1 | 1) =>
    draw(limb([side * 26, -32, 0], [side * 45, -30, 0], 5), gold, pose) +
    draw(limb([side * 45, -30, 0], [side * 38, -6, 0], 5), gold, pose) +
    draw(limb([side * 38, -6, 0], [side * 18, 4, 0], 5), gold, pose);
  // The handles come first so that the cup hides their inner ends. The two parts of the cup meet
  // at y -10 with the same radius of 29; change both together, or a step will show.
  return (
    handle(-1) +
    handle(1) +
    draw(limb([0, 8, 0], [0, 32, 0], 7, 9), gold, pose) +
    draw(slab(plate(54, 18, 3), 40), DARK, posed(at(0, 40), pose)) +
    draw(limb([0, 12, 0], [0, -10, 0], 12, 29, 10), gold, pose) +
    draw(limb([0, -10, 0], [0, -46, 0], 29, 33, 10), gold, pose)
  );
}

/** A speech bubble, 100 x 76, with its tail below. */
export const bubble = (paint: Paint, pose: Pose, content: string) =>
  draw(slab(read('-30,20 -4,30 -36,58'), 10), paint, pose) +
  panel(plate(104, 78, 20, 2), 12, paint, pose, content);

/** A pin for a map. Its point is at 0,0. */
export const pin = (group: number, pose: Pose) =>
  draw(limb([0, 0, 0], [0, -34, 0], 1, 19, 9), groupPaint(group), pose) +
  draw(ball(2, 1, 6), groupPaint(group), posed(sized(24), at(0, -46), pose)) +
  draw(slab(corners(12, 9), 4), WHITE, posed(at(0, -46, 24), pose));

/** An open gift box, 80 wide, and its lid. */
export const giftBox = (group: number, ribbon: number, pose: Pose) =>
  block(76, 60, 60, group, pose) + block(14, 60, 2, ribbon, posed(at(0, 0, 31), pose));

/**
 * The lid is wider and deeper than the box, 88 by 70 against 76 by 60, and has its own pose, so it
 * can be shown lifted. Its front is at z 35, and the ribbon, 2 thick around 36, lies right on it.
 * A new depth therefore needs a new place for the ribbon. The two balls of the bow lean in
 * opposite directions.
 */
export const giftLid = (group: number, ribbon: number, pose: Pose) =>
  block(88, 18, 70, group, pose) +
  block(15, 18, 2, ribbon, posed(at(0, 0, 36), pose)) +
  [-1, 1]
    .map((side) =>
      draw(
        ball(2, 1, 4),
        groupPaint(ribbon),
        posed(sized(17, 9, 9), turned(0, 0, side * -28), at(side * 15, -17, 10), pose),
      ),
    )
    .join('');

/**
 * `width` is the distance from the middle to the side, so 50 makes a shadow 100 wide and 12 high.
 * It takes no pose and is placed in the picture's own coordinates.
 */
export const shadow = (x: number, y: number, width: number, strength = 0.14) =>
  `<ellipse cx="${x}" cy="${y}" rx="${width}" ry="${width * 0.12}" fill="${NAVY}" opacity="${strength}"/>`;

/*
 * Composes three scenes around phones or portraits from the shared scenery. Page content uses
 * coordinates with the origin in the middle of the page, and the phone's pose then scales and
 * tilts it. In the scene with three phones the upright one comes last in the list, so it covers
 * the edges of the two that lean.
 */
import { heartOf, robot } from '../../figures/robot';
import { phone, shadow, STEEL } from '../../figures/things';
import { limb, plate, slab } from '../../solids/bodies';
import { draw, groupPaint, type Paint, paintOf } from '../../solids/paint';
import { at, posed, sized, turned } from '../../solids/pose';
import { place } from '../../tools/svg';
import { bars, fan, ground, page, portrait, starAt } from './scenery';

/**
 * Subtracting half of the last index centres the row on 0: three hearts land at -19, 0 and 19, and
 * an empty list gives an empty string.
 */
const hearts = (y: number, list: number[]) =>
  list
    .map((group, i) => place((i - (list.length - 1) / 2) * 19, y, 1, heartOf(group, 14)))
    .join('');

const brush = (paint: Paint) => {
  const pose = posed(sized(1.4), turned(0, 0, 24), at(98, -20, 70));
  // The steel plate is 16 high around -32, so it spans -40 to -24 and bridges the gap between the
  // handle's end at -26 and the tip's start at -40.
  return (
    draw(limb([0, 40, 0], [0, -26, 0], 5, 6), paintOf('#f3c27a'), pose) +
    draw(slab(plate(17, 16, 2), 12), STEEL, posed(at(0, -32), pose)) +
    draw(limb([0, -40, 0], [0, -66, 0], 9, 3), paint, pose)
  );
};

/** The robot paints a profile page. */
const ownPage = () =>
  ground(4, 3) +
  shadow(480, 800, 300) +
  phone(
    posed(sized(4.3), turned(0, 14, -4), at(380, 470)),
    page(5, portrait(0, -24, 19, 7, fan(1)) + bars(6, [44, 30]) + hearts(38, [2, 7, 3])),
    'page',
  ) +
  place(
    700,
    590,
    1.42,
    robot({
      group: 2,
      mood: 'glad',
      head: [0, -14, -5],
      left: [-98, 20, 40],
      right: [96, 20, 60],
      held: brush(groupPaint(5)),
    }),
  ) +
  starAt(640, 190, 46, 7, 12) +
  starAt(142, 220, 30, 5, -14) +
  place(800, 250, 1, heartOf(5, 84, 12));

/** One of the many avatars that can be made. */
const manyFaces = () => {
  const ring = Array.from({ length: 6 }, (_, i) => {
    // Taking off 90 degrees puts the first portrait at the top, at 480, 152; the others follow
    // clockwise.
    const turn = ((i * 60 - 90) * Math.PI) / 180;
    const [x, y] = [480 + 318 * Math.cos(turn), 470 + 318 * Math.sin(turn)].map(Math.round);
    // The groups come out as 3, 5, 7, 2, 4 and 6, so no two portraits in the ring share one.
    return portrait(x, y, 98, 1 + ((i * 2 + 2) % 7), fan(i + 1));
  });
  return (
    ground(3, 5) +
    ring.join('') +
    portrait(480, 470, 176, 4, fan(0, { cut: 'long', clothes: groupPaint(7) }))
  );
};

/** The same page in three themes. */
const themes = () =>
  ground(7, 7) +
  shadow(480, 800, 330) +
  (
    [
      [250, 500, -13, 3, 2],
      [710, 500, 13, 5, 4],
      [480, 450, 0, 4, 0],
    ] as const
  )
    .map(([x, y, lean, group, who]) =>
      phone(
        posed(sized(lean ? 3.3 : 4), turned(0, -lean, lean), at(x, y)),
        page(
          group,
          place(0, -22, 1, heartOf(group, 62)) +
            portrait(0, -16, 17, group, fan(who)) +
            bars(16, [40, 26]),
        ),
        `page${group}`,
      ),
    )
    .join('');

export const profile = [ownPage, manyFaces, themes];

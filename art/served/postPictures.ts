/*
 * Makes the pictures for posts. `postPictures` maps a path to a function, so a picture is drawn
 * when its function is called. Most entries hand an act to `orderPortrait`, where `fans` builds an
 * act from several viewers; the arena is drawn here as SVG from a fixed seed.
 */
import { groups, NAVY } from '../brand/palette';
import { heartOf } from '../figures/robot';
import { artist, ensemble, viewer, type Act } from '../portraits/acts';
import { orderPortrait } from '../portraits/orderPortrait';
import { mix } from '../tools/colour';
import { drawing } from '../tools/drawing';
import { mesh, middleOf } from '../tools/mesh';
import { randomFrom } from '../tools/random';
import { facet, place } from '../tools/svg';
import type { Point } from '../brand/heart';

const WIDTH = 750;

const fans = (names: string[], group: number, design: Act['design']): Act => ({
  name: names.join(),
  members: names.map((name) => viewer(name).members[0]),
  group,
  design,
});

/**
 * A dome of bright triangles on a quay at night. It is on the right, because a visitor's face
 * covers the left.
 */
function arena(): string {
  // `quay` is the height of the waterline: 80 of the 330 are left for the water. The dome reaches
  // from 305 to 675.
  const [height, quay, middle, radius] = [330, 250, 490, 185];
  const random = randomFrom(11);
  const sky = mesh(WIDTH, height, 110, random).map((corners) => {
    const [x, y] = middleOf(corners);
    const glow = Math.max(0, 1 - Math.hypot(x - middle, y - quay) / 480);
    return facet(corners, mix(NAVY, groups[4].shades[0], 0.12 + 0.6 * glow + 0.06 * random()), 1);
  });
  const beams = [-330, -150, 60, 240].map(
    (reach) =>
      `<path d="M${middle} ${quay}L${middle + reach - 34} 0h68z" fill="#ffffff" opacity="0.08"/>`,
  );
  const houses = Array.from({ length: 17 }, (_, at) => {
    const [x, top] = [at * 45, quay - 26 - 52 * random()];
    // The second window is 14 lower in every other house. In a low house it can reach below the
    // quay, where the water, painted later, covers it.
    const lit = `<path d="M${x + 10} ${top + 12}h7v8h-7zM${x + 26} ${top + 12 + 14 * (at % 2)}h7v8h-7z" fill="#ffd76a"/>`;
    return `<path d="M${x} ${quay}V${top}l21 -12l21 12V${quay}z" fill="${mix(NAVY, '#000000', 0.15)}"/>${lit}`;
  });
  const [rings, sides] = [4, 9];
  // Side 0 is the left end and side 9 the right; ring 0 stands on the quay. At ring 4 the cosine
  // is practically 0, so its corners meet in one point at the top.
  const corner = (ring: number, side: number): Point => {
    const up = (ring / rings) * (Math.PI / 2);
    return [
      middle - radius * Math.cos(up) * Math.cos((side / sides) * Math.PI),
      quay - 0.78 * radius * Math.sin(up),
    ];
  };
  const dome = Array.from({ length: rings * sides }, (_, at) => {
    const [ring, side] = [Math.floor(at / sides), at % sides];
    // The list has one group for each of the nine sides, from left to right. If `sides` changes,
    // it must change too.
    const { shades } = groups[[2, 3, 3, 4, 4, 5, 5, 6, 7][side]];
    const [one, other] = [corner(ring, side), corner(ring + 1, side + 1)];
    // A field is split along its diagonal into two triangles with different shades. In the
    // uppermost ring the second triangle has no area, because two of its corners coincide.
    return (
      facet([one, corner(ring, side + 1), other], shades[ring % 2]) +
      facet([one, corner(ring + 1, side), other], shades[2 + (ring % 2)])
    );
  }).join('');
  // The reflection is the dome turned over at half its height: y becomes 381 - y / 2. The foot at
  // 250 lands at 256, just under the quay, and the top at 105.7 lands at about 328, just inside
  // the picture.
  const water =
    `<path d="M0 ${quay}H${WIDTH}V${height}H0z" fill="${mix(NAVY, groups[3].shades[0], 0.16)}"/>` +
    `<g opacity="0.3" transform="translate(0 ${1.5 * quay + 6}) scale(1 -0.5)">${dome}</g>` +
    `<path d="M0 ${quay}H${WIDTH}v7H0z" fill="#090c2b"/>`;
  const sign = place(middle, quay - 0.78 * radius - 30, 1, heartOf(5, 66));
  // The order matters: the water hides what hangs below the quay, and the dome comes after it to
  // stand before the houses.
  return drawing([WIDTH, height], WIDTH, [...sky, ...beams, ...houses, water, dome, sign].join(''));
}

/** The pictures in posts, by their path. */
export const postPictures: Record<string, () => string | Promise<Buffer>> = {
  'posts/stage.jpg': () => orderPortrait(ensemble([34, 32, 37, 36, 31], 1, 5), 'live', WIDTH),
  'posts/rehearsal.jpg': () =>
    orderPortrait({ ...ensemble([37, 36], 1, 3), design: 'curtain' }, 'live', WIDTH),
  'posts/greenroom.jpg': () =>
    orderPortrait({ ...ensemble([32, 34, 35, 36], 1, 1), design: 'wall' }, 'rect', WIDTH),
  'posts/audience.jpg': () =>
    orderPortrait(fans(['fan1', 'fan2', 'fan3', 'fan4'], 7, 'rays'), 'rect', WIDTH),
  'posts/little.jpg': () => orderPortrait(fans(['milo', 'tuva'], 2, 'heart'), 'rect', WIDTH),
  'posts/host.jpg': () => orderPortrait(artist(900, 1), 'live', WIDTH),
  'arena_3Zm04HelnrMl1eeaoo51ws2e0rs.jpg': arena,
};

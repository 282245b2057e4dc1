/*
 * Builds three scenes as strings of SVG, each a function without arguments that runs when its
 * picture is rendered. Later strings cover earlier ones: on the podium the columns follow the
 * singers and hide what reaches below their tops, and the digits follow the columns. The map fixes
 * its outline first and then derives its fields from the same corners.
 */
import { type Point } from '../../brand/heart';
import { groups, NAVY } from '../../brand/palette';
import { digit } from '../../figures/digits';
import { heartOf } from '../../figures/robot';
import { pin, shadow, trophy } from '../../figures/things';
import { corners, slab } from '../../solids/bodies';
import { draw, laid, paintOf } from '../../solids/paint';
import { at, posed, sized, turned } from '../../solids/pose';
import { mix } from '../../tools/colour';
import { randomFrom } from '../../tools/random';
import { facet, place } from '../../tools/svg';
import { letter } from './letter';
import { column, fan, ground, portrait, singer, starAt } from './scenery';

/** Three singers in the order of somebody's prediction. */
const podium = () =>
  ground(5, 11) +
  shadow(480, 812, 400) +
  place(228, 352, 1.22, singer(2)) +
  place(732, 402, 1.22, singer(1)) +
  place(480, 262, 1.34, singer(3)) +
  column(228, 500, 236, 3, 800) +
  column(732, 552, 236, 1, 800) +
  column(480, 420, 262, 7, 800) +
  place(228, 620, 2.1, digit(2, '#ffffff')) +
  place(732, 660, 2.1, digit(3, '#ffffff')) +
  place(480, 570, 2.9, digit(1, '#ffffff')) +
  starAt(300, 120, 38, 7, 10) +
  starAt(668, 132, 30, 4, -12) +
  place(850, 220, 1, heartOf(4, 78, 14)) +
  place(104, 210, 1, heartOf(6, 70, -12));

/** The best viewers of a municipality, on its map. */
const municipality = () => {
  const random = randomFrom(21);
  const land = corners(14, 1).map(([x, y], i): Point => {
    // Corners 0, 3, 6, 9 and 12 get 40 extra, which makes the outline uneven. With a draw of 0.5,
    // corner 3 lies 405 from the middle and corner 4 lies 365.
    const reach = 330 + 70 * random() + (i % 3 ? 0 : 40);
    return [x * reach, y * reach];
  });
  const lay = posed(turned(-56), at(480, 610));
  // Each edge of the land gives three triangles: two fill the strip between the edge and its copy
  // at half the distance, and the third runs from there to the middle. The modulo joins corner 13
  // to corner 0 and so closes the ring.
  const fields = land.map((corner, i) => {
    const next = land[(i + 1) % land.length];
    const tint = groups[i % 3 ? 1 : 2].shades[i % 4];
    const inner: Point[] = [corner, next].map(([x, y]) => [x * 0.5, y * 0.5]);
    return (
      facet([corner, next, inner[1]], mix(tint, '#ffffff', 0.1), 1.5) +
      facet([corner, inner[1], inner[0]], mix(tint, NAVY, 0.1), 1.5) +
      facet([[0, 0], inner[0], inner[1]], mix(tint, '#ffffff', 0.24), 1.5)
    );
  });
  return (
    ground(3, 13) +
    draw(slab(land, 70), paintOf('#2f9e6a'), lay) +
    laid(posed(at(0, 0, 35), lay), fields.join('')) +
    pin(5, posed(sized(2), at(236, 566, 200))) +
    pin(4, posed(sized(1.7), at(640, 470, 200))) +
    pin(3, posed(sized(2.1), at(742, 640, 300))) +
    trophy(posed(sized(2.7), at(478, 560, 400))) +
    place(478, 520, 1, heartOf(5, 74)) +
    portrait(478, 236, 112, 4, fan(1)) +
    starAt(318, 246, 34, 7, 14) +
    starAt(638, 246, 34, 7, -14)
  );
};

/** A place and its postal code. */
const postalCode = () =>
  ground(2, 17) +
  shadow(480, 790, 360) +
  letter() +
  pin(5, posed(sized(3.7), at(262, 470, 300))) +
  place(782, 190, 1, heartOf(4, 92, 12)) +
  starAt(470, 178, 36, 7, 12) +
  starAt(120, 236, 28, 3, -16);

export const predictions = [podium, municipality, postalCode];

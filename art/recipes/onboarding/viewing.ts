/*
 * Composes four scenes by joining SVG strings, where later parts cover earlier ones. The blocks of
 * the sofa come after the two viewers and hide the lower part of their bodies; the middle block
 * reaches up to about 735, just under the viewers' origin at 700. The stairs share a foot at 800,
 * so a smaller top makes a taller step, from 120 to 420 high.
 */
import { NAVY } from '../../brand/palette';
import { heartOf, robot } from '../../figures/robot';
import {
  bolt,
  card,
  giftBox,
  giftLid,
  phone,
  shadow,
  television,
  trophy,
} from '../../figures/things';
import { corners, slab } from '../../solids/bodies';
import { block, draw, groupPaint, WHITE } from '../../solids/paint';
import { at, posed, sized, turned } from '../../solids/pose';
import { mix } from '../../tools/colour';
import { place } from '../../tools/svg';
import { bars, column, fan, ground, page, singer, starAt } from './scenery';

/**
 * The singer is appended to this string, so the heart stays behind as a backdrop. Being a
 * constant, it is built once on import.
 */
const onStage = `<rect x="-80" y="-50" width="160" height="100" fill="#241a63"/>${place(0, -1, 1, heartOf(4, 98))}`;

/** The contest on the television at home. */
const sofa = () =>
  ground(4, 23) +
  television(posed(sized(4.3), at(480, 330)), onStage + place(0, 12, 0.43, singer(2)), 'screen') +
  place(330, 700, 1.8, fan(3, { isFromBehind: true, face: undefined, head: [0, -12, 0] })) +
  place(630, 700, 1.8, fan(5, { isFromBehind: true, face: undefined, head: [0, 12, 0] })) +
  block(780, 230, 90, 7, posed(turned(8), at(480, 850))) +
  block(124, 270, 130, 7, posed(turned(8), at(92, 860))) +
  block(124, 270, 130, 7, posed(turned(8), at(868, 860)));

/** Programmes as steps of a staircase. */
const stairs = () =>
  ground(3, 29) +
  shadow(480, 818, 420) +
  [
    [170, 680, 1],
    [376, 580, 2],
    [582, 480, 4],
    [788, 380, 5],
  ]
    .map(([x, top, group]) => column(x, top, 186, group, 800))
    .join('') +
  place(
    788,
    214,
    0.98,
    robot({
      group: 7,
      mood: 'glad',
      left: [-98, -26, 40],
      right: [98, -26, 40],
      head: [0, -8, -4],
    }),
  ) +
  starAt(170, 560, 40, 7, 10) +
  starAt(376, 446, 50, 7, -8) +
  starAt(578, 328, 62, 7, 8);

/** A box full of rewards. */
const rewards = () =>
  ground(5, 31) +
  shadow(480, 806, 330) +
  card(groupPaint(3), posed(sized(2.5), turned(0, 0, -22), at(300, 440)), heartOf(7, 40)) +
  card(groupPaint(1), posed(sized(2.5), turned(0, 0, 22), at(670, 420)), heartOf(4, 40)) +
  trophy(posed(sized(3.1), at(480, 400))) +
  giftBox(4, 7, posed(sized(4.3), at(480, 650))) +
  giftLid(4, 7, posed(sized(3.9), turned(0, 0, -19), at(284, 176))) +
  starAt(560, 130, 36, 7, -12) +
  starAt(826, 196, 46, 2, 14) +
  place(140, 560, 1, heartOf(6, 84, -14)) +
  place(824, 556, 1, heartOf(3, 92, 12));

/** Two apps that share a heart. */
const connected = () => {
  // The curve starts at 262, 668 by one phone and ends at 700, 668 by the other. S mirrors the
  // control point 420, 840 through 480, 740 to 540, 640, so the cord passes the middle without a
  // kink.
  const cord = (colour: string, width: number) =>
    `<path d="M262 668C262 850 420 840 480 740S700 850 700 668" fill="none" stroke="${colour}" ` +
    `stroke-width="${width}" stroke-linecap="round"/>`;
  // The cord precedes the phones so that they cover its ends, and the heart at 480, 752 follows to
  // cover its middle at 480, 740.
  return (
    ground(2, 37) +
    cord(mix(NAVY, '#5b3bd0', 0.2), 24) +
    phone(
      posed(sized(3.5), turned(0, 12, -7), at(262, 430)),
      page(4, draw(slab(corners(3, 24, 1, 0), 8), WHITE, at(0, -6)) + bars(34, [40, 26])),
      'stream',
    ) +
    phone(
      posed(sized(3.5), turned(0, -12, 7), at(698, 430)),
      page(5, place(0, -8, 1, heartOf(7, 48)) + bars(34, [40, 26])),
      'contest',
    ) +
    place(480, 752, 1, heartOf(5, 150)) +
    bolt(2.2, posed(turned(0, 0, 10), at(480, 300))) +
    starAt(480, 460, 26, 7, 10) +
    starAt(480, 180, 20, 7, 10)
  );
};

export const viewing = [sofa, stairs, rewards, connected];

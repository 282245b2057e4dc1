/*
 * Composes four scenes from the shared figures and scenery. A scene is a function that returns one
 * SVG string, so nothing is drawn until the caller runs it. The order of the exported list decides
 * the numbers in the file names.
 */
import { heartOf } from '../../figures/robot';
import { bubble, shadow, television, trophy } from '../../figures/things';
import { block, groupPaint, WHITE } from '../../solids/paint';
import { at, posed, sized, turned } from '../../solids/pose';
import { place } from '../../tools/svg';
import { bars, column, fan, ground, portrait, singer, starAt } from '../onboarding/scenery';

/**
 * The scale of -1 mirrors the second bubble together with its contents, so writing inside it would
 * come out reversed.
 */
const chatting = () =>
  ground(3, 41) +
  bubble(
    groupPaint(4),
    posed(sized(3.4), turned(0, 0, -6), at(340, 230)),
    bars(-12, [62, 62, 40]),
  ) +
  place(
    690,
    340,
    1,
    `<g transform="scale(-1 1)">${bubble(WHITE, sized(2.6), heartOf(5, 54))}</g>`,
  ) +
  place(260, 700, 2.3, fan(0, { head: [0, 16, 0] })) +
  place(710, 740, 2.2, fan(1, { head: [0, -16, 0] }));

/**
 * The fans come after the television and the block after the fans, so each covers part of what
 * stands behind it.
 */
const watching = () =>
  ground(5, 43) +
  television(
    posed(sized(4.2), at(480, 300)),
    place(0, 0, 1, heartOf(3, 98)) + place(0, 12, 0.43, singer(1)),
    'screen',
  ) +
  [220, 480, 740]
    .map((x, i) => place(x, 720, 1.6, fan(i + 2, { isFromBehind: true, face: undefined })))
    .join('') +
  block(900, 200, 90, 2, posed(turned(8), at(480, 880)));

const hearts = () =>
  ground(7, 47) +
  [5, 4, 2]
    .map((count, row) => {
      // The rows give the heights 220, 480 and 740 with groups 5, 4 and 3.
      const [y, group] = [220 + row * 260, 5 - row];
      // Five places in each row: the first `count` hearts have the group's colour, the rest take
      // group 0.
      const given = Array.from({ length: 5 }, (_, i) =>
        place(370 + i * 120, y, 1, heartOf(i < count ? group : 0, 104)),
      );
      return portrait(170, y, 105, group, fan(row)) + given.join('');
    })
    .join('');

const podium = () =>
  ground(2, 53) +
  shadow(480, 858, 400) +
  [
    [230, 620, 3],
    [730, 700, 5],
    [480, 520, 4],
  ]
    .map(
      ([x, top, group], i) =>
        column(x, top, 240, group, 840) + portrait(x, top - 120, 100, group, fan(i + 3)),
    )
    .join('') +
  trophy(posed(sized(1.9), at(480, 170))) +
  starAt(230, 310, 50, 7, -10) +
  starAt(740, 390, 42, 7, 12);

/** Pictures of what a group is for. */
export const cards = [chatting, watching, hearts, podium];

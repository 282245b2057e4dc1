/*
 * Builds SVG strings for the feed's pictures and writes them as PNG files under img/feed. The
 * shared helpers return strings drawn around 0,0 or in a tile of 150, and the one exported
 * function awaits one picture after another. Strings are joined with +, so what comes later in a
 * string covers what comes earlier.
 */
import { groups, NAVY } from '../brand/palette';
import { bolt, star, trophy } from '../figures/things';
import { at, posed, sized, turned } from '../solids/pose';
import { saveAsset } from '../tools/files';
import { facet, place, render } from '../tools/svg';
import { brandHeart } from './appIcons';
import { head, line, mirrored, oval, SUNNY, tear } from './reactions';

const tile = (content: string) =>
  `<rect width="150" height="150" rx="30" fill="${NAVY}"/>${content}`;

/**
 * The fingers stand 14 apart but are 15 wide, so they overlap by 1 and no gap shows between them.
 */
const hand = (colour: string) =>
  `<g stroke="${colour}" stroke-linecap="round" stroke-width="15" fill="${colour}">` +
  '<path d="M-21 8V-32M-7 8V-44M7 8V-46M21 8V-36M-16 32L-40 6"/><path d="M-21 0H21V24A21 21 0 0 1 -21 24z"/></g>';

/**
 * A key becomes part of the file name, so CLAP ends up as icon_CLAP.png, and WINNER also selects
 * its own scale below. The drawings are centred on 0,0 because the loop places them at 72,72.
 */
const moods = {
  CLAP:
    place(12, 10, 1, hand(SUNNY[0]), 18) +
    place(-8, 14, 1, hand(SUNNY[2]), -16) +
    line('M-50 -42l-10 -10M-4 -54v-12M48 -48l9 -11', 8, groups[5].main),
  BLOWN:
    place(
      0,
      16,
      0.76,
      head(
        SUNNY,
        7,
        mirrored(oval(-24, -6, 16, 18, '#ffffff') + oval(-23, -5, 8, 9)) + oval(0, 38, 14, 17),
      ),
    ) +
    star(26, 5, at(-36, -36)) +
    star(26, 3, at(36, -36)) +
    star(30, 6, at(0, -42)),
  CRY: head(
    SUNNY,
    11,
    mirrored(line('M-40 -16Q-26 -4 -12 -18') + tear(-40, 18, 1.35, 8, '#2fb4f5')) +
      line('M-18 40Q0 18 18 40'),
  ),
  WINNER: trophy(posed(sized(1.2), at(0, 0))) + star(14, 5, at(-56, 40)) + star(11, 3, at(58, 30)),
};

/**
 * The corners average to x = (-7 + 11 - 7) / 3 = -1, so the triangle looks centred on x,y although
 * its tip reaches further than its base.
 */
const play = (x: number, y: number, size: number) =>
  place(
    x,
    y,
    size,
    facet(
      [
        [-7, -10],
        [11, 0],
        [-7, 10],
      ],
      '#ffffff',
      5,
    ),
  );

/**
 * Colours from left to right. Each band is 10 wide at a step of 9.66, which hides the seams; the
 * sixth ends at 5 * 9.66 + 10 = 58.3 and the clip cuts it at 58.
 */
const CHANNEL = ['#00ace9', '#9d40a9', '#ff0097', '#d70a8c', '#ff3d00', '#ff9c00'];

/** A screen with a test card in the channel's colours. */
const testCard = () =>
  '<clipPath id="screen"><rect width="58" height="48" rx="9"/></clipPath><g clip-path="url(#screen)">' +
  CHANNEL.map(
    (colour, band) => `<rect x="${band * 9.66}" width="10" height="48" fill="${colour}"/>`,
  ).join('') +
  `</g>${play(28, 24, 1)}`;

/** The pictures beside the texts of the start page and its posts. */
export async function drawFeedSigns(): Promise<void> {
  const save = async (name: string, width: number, height: number, content: string, scale = 1) =>
    saveAsset(
      `img/feed/${name}.png`,
      await render(width, height, content, scale).png({ effort: 10 }).toBuffer(),
    );

  // WINNER comes out at 144 * 5 / 3 = 240 pixels, the others at 96.
  for (const [name, content] of Object.entries(moods)) {
    await save(
      `icon_${name}`,
      144,
      144,
      place(72, 72, 1, content),
      name === 'WINNER' ? 5 / 3 : 2 / 3,
    );
  }
  // The tail of a bubble. Its open sides have the same soft edge as the bubble.
  const tail = 'M1 2Q6 10 17 11Q12 7 13 2';
  // V0H1z closes only the fill along the top. The line follows the tail alone, so no edge
  // separates it from the bubble.
  await save(
    'corner',
    18,
    12,
    `<path d="${tail}V0H1z" fill="#ffffff"/>${line(tail, 0.9, '#E1E3E8')}`,
    3,
  );
  await save('feedKv', 150, 150, tile(place(75, 78, 1, brandHeart(108))));
  await save(
    'soLogo',
    150,
    150,
    tile(star(46, 7, posed(turned(0, 0, -10), at(68, 76))) + bolt(0.7, at(112, 104))),
  );
  await save(
    'se_live',
    62,
    65,
    `<rect width="62" height="65" rx="14" fill="${groups[5].main}"/>` +
      `<rect x="13" y="11" width="36" height="27" rx="7" fill="none" stroke="#ffffff" stroke-width="3"/>${play(30.5, 24.5, 0.52)}`,
    3,
  );
  await save('liveTv', 58, 48, testCard(), 3);
}

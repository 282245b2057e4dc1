import { heart, HEART_HEIGHT, HEART_WIDTH, type Point } from '../brand/heart';
import { groups, NAVY } from '../brand/palette';
import { mix } from '../tools/colour';
import { saveAsset } from '../tools/files';
import { mesh, middleOf } from '../tools/mesh';
import { randomFrom } from '../tools/random';
import { facet, place, render } from '../tools/svg';

const BLACK = '#000000';
/** Makes warm colours wine red when they get darker, not brown. */
const DUSK = '#240C4A';

/** From violet in one upper corner over pink to orange in the other. */
const evening = [groups[4], groups[5], groups[6]].map(({ shades }) => shades[0]);
const eveningAt = (part: number) =>
  part < 0.5 ? mix(evening[0], evening[1], part * 2) : mix(evening[1], evening[2], part * 2 - 1);

const within = (value: number) => Math.min(1, Math.max(0, value));

interface Wall {
  width: number;
  height: number;
  cell: number;
  seed: number;
  colour: (across: number, down: number) => string;
}

function wall({ width, height, cell, seed, colour }: Wall): string {
  const random = randomFrom(seed);
  return mesh(width, height, cell, random)
    .map((corners) => {
      const [x, y] = middleOf(corners);
      const base = colour(within(x / width), within(y / height));
      return facet(corners, mix(base, BLACK, random() * 0.22), 1.5);
    })
    .join('');
}

const heartOf = (colours: (shade: number) => string) =>
  `<g transform="translate(${-HEART_WIDTH / 2} ${-HEART_HEIGHT / 2})">` +
  `${heart.map(({ points, shade }) => facet(points, colours(shade))).join('')}</g>`;

/** The background of the seasons' carousel. Its lower edge is black, like the page below. */
const top = (width: number, height: number) =>
  wall({
    width,
    height,
    cell: 300,
    seed: 5,
    colour: (across, down) =>
      mix(mix(eveningAt(across), DUSK, 0.25 + 0.35 * down), BLACK, within(down * 1.5 - 0.62)),
  }) +
  `<defs><linearGradient id="down" x2="0" y2="1"><stop offset=".6" stop-opacity="0"/>` +
  `<stop offset="1"/></linearGradient></defs><path d="M0 0H${width}V${height}H0z" fill="url(#down)"/>`;

/** The background of this week's large row, for white texts. */
const second = (width: number, height: number) =>
  wall({
    width,
    height,
    cell: 330,
    seed: 23,
    colour: (across, down) => mix(eveningAt(across * 0.62), DUSK, 0.18 + 0.42 * down),
  });

/** An artist's card before the picture has loaded, or a place that is still free. */
const card = (width: number, height: number) =>
  wall({
    width,
    height,
    cell: 190,
    seed: 3,
    colour: (across, down) => mix(mix('#6B5AA8', '#A05AA0', across), NAVY, 0.35 + 0.35 * down),
  }) +
  place(
    width / 2,
    height / 2,
    0.56,
    heartOf((shade) => mix('#4A3A78', '#7A62B4', shade / 3)),
    -8,
  );

const CROWN: [Point[], string][] = [
  [
    [
      [4, 22],
      [16, 74],
      [31, 46],
    ],
    '#FFA60F',
  ],
  [
    [
      [16, 74],
      [31, 46],
      [50, 74],
    ],
    '#FFC33C',
  ],
  [
    [
      [31, 46],
      [50, 10],
      [50, 74],
    ],
    '#FFE08A',
  ],
  [
    [
      [50, 10],
      [69, 46],
      [50, 74],
    ],
    '#FFBC21',
  ],
  [
    [
      [69, 46],
      [84, 74],
      [50, 74],
    ],
    '#FF9310',
  ],
  [
    [
      [96, 22],
      [84, 74],
      [69, 46],
    ],
    '#F58500',
  ],
  [
    [
      [16, 79],
      [84, 79],
      [82, 92],
      [18, 92],
    ],
    '#FFC33C',
  ],
];

/**
 * The winner's sign. Its dark edge separates it from the picture, because it is as small as a
 * finger.
 */
const crown = () => {
  const shapes = CROWN.map(([points, colour]) => facet(points, colour, 0.8)).join('');
  const rim = CROWN.map(([points]) => facet(points, NAVY, 9)).join('');
  return `<g transform="translate(5 3) scale(.9)">${rim}${shapes}</g>`;
};

const pictures: [name: string, width: number, height: number, content: string, scale?: number][] = [
  ['top', 1290, 1473, top(1290, 1473)],
  ['second', 1290, 1020, second(1290, 1020)],
  ['cardbg', 495, 693, card(495, 693)],
  ['woo', 100, 100, crown(), 0.92],
];

export async function drawStartField(): Promise<void> {
  for (const [name, width, height, content, scale] of pictures) {
    const picture = render(width, height, content, scale);
    saveAsset(
      `img/gamestate/${name}.png`,
      await picture.png({ palette: true, quality: 95, effort: 10 }).toBuffer(),
    );
  }
}

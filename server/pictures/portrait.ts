/*
 * Draws a singer whose looks follow from a name alone. `portrait` picks the traits with numbers
 * seeded by the name, then stacks a wall, lamp beams if the framing is `live`, and the figure. The
 * figure is drawn in heads, as in the outlines, and one transform moves and scales it to its place
 * in the view.
 */
import { drawing } from './drawing';
import { blend, chanceOf, faceted, polygon, shade, wall, type Point } from './facets';
import { BEARD, BODY, HEAD, NECK, STYLES, type Hair } from './outlines';

export type Framing = 'square' | 'rect' | 'live' | 'card';

const SKINS = ['#F3C9A5', '#E8B08A', '#C98A5E', '#9C6340', '#6F4530', '#F0BFA0'];
const HAIRS = [
  '#2B1B2E',
  '#5A3423',
  '#A8612B',
  '#E0A94A',
  '#D9D4DE',
  '#EE2BAD',
  '#2096F2',
  '#0ECC9D',
];
const CLOTHES = ['#0E1340', '#F14B17', '#FFA000', '#EE2BAD', '#09B79A', '#2096F2', '#8A29C4'];
const WALLS = [
  ['#C889F5', '#7A22B3'],
  ['#6FD0F7', '#1178B8'],
  ['#74F0C4', '#0A9C7D'],
  ['#FF9AD9', '#C7148A'],
  ['#FFD36B', '#F07F00'],
  ['#FF9A80', '#D0320C'],
  ['#B6F07A', '#4E9A10'],
] as const;

interface View {
  width: number;
  height: number;
  /** Where the middle of the head stands, and how high the head is. */
  head: Point;
  size: number;
}

/**
 * The body ends 2.5 heads below the middle of the head. In each view that is past the lower edge,
 * as in `live`: 0.52 + 2.5 x 0.36 = 1.42, with a height of 1. Keep to this in a new view, or the
 * end of the body shows.
 */
const VIEWS: Record<Framing, View> = {
  square: { width: 1, height: 1, head: [0.5, 0.46], size: 0.5 },
  rect: { width: 1.5, height: 1, head: [0.98, 0.48], size: 0.5 },
  live: { width: 1.5, height: 1, head: [0.75, 0.52], size: 0.36 },
  card: { width: 1, height: 1.4, head: [0.5, 0.56], size: 0.46 },
};

/** An invented singer as an SVG; the same name gives the same person in every framing. */
export function portrait(name: string, framing: Framing, pixels: number): string {
  const chance = chanceOf(name);
  // `chance` stays below 1, so the index stays inside the list: 0.5 with six skins gives index 3.
  // A list of another length can change who gets what.
  const pick = <Item>(from: readonly Item[]) => from[Math.floor(chance() * from.length)]!;
  // Each trait takes the next number, so another order here gives every name a new face.
  const person = {
    skin: pick(SKINS),
    hair: pick(HAIRS),
    clothes: pick(CLOTHES),
    style: pick(STYLES),
    wall: pick(WALLS),
    hasGlasses: chance() < 0.2,
  };
  const { width, height, head, size } = VIEWS[framing];
  const isLive = framing === 'live';
  const backdrop = isLive ? (['#2A1A5E', '#0E1340'] as const) : person.wall;
  // The wall has its own numbers because it uses more or fewer of them depending on the view's
  // size. If it took them from `chance`, the figure would differ between framings.
  const content = [
    wall(width, height, 0.21, backdrop, chanceOf(`${name} ${framing}`)),
    isLive ? beams(person.wall[0]) : '',
    `<g transform="translate(${head.join(' ')}) scale(${size})">${figure(person, chance)}${isLive ? MICROPHONE : ''}</g>`,
  ];
  return drawing([width, height], pixels, content.join(''));
}

interface Person {
  skin: string;
  hair: string;
  clothes: string;
  style: Hair;
  hasGlasses: boolean;
}

function figure(person: Person, chance: () => number): string {
  const { skin, hair, clothes, style, hasGlasses } = person;
  // Only styles without back hair can have a beard. Those are two of the six, so about 2/6 x 0.6,
  // or one singer in five, has one.
  const hasBeard = !style.back && chance() < 0.6;
  // Later pieces cover earlier ones: back hair lies behind the body, and the front hair comes
  // last, over the forehead. The filter is needed because `join` would write a `false` as text.
  return [
    style.back && faceted(style.back, [0, -0.1], shade(hair, -0.18), 0.12, chance),
    faceted(BODY, [0, 1.4], clothes, 0.2, chance),
    polygon(NECK, inShadow(skin, 0.32)),
    faceted(HEAD, [0.04, 0.06], skin, 0.13, chance),
    hasBeard && faceted(BEARD, [0, 0.4], hair, 0.14, chance),
    face(skin),
    hasGlasses && GLASSES,
    faceted(style.front, [0, -0.46], hair, 0.16, chance),
  ]
    .filter(Boolean)
    .join('');
}

/** Skin stays warm where it is dark. */
const inShadow = (skin: string, amount: number) => blend(skin, '#5E2320', amount);

/**
 * Each lens is 0.28 wide and starts 0.14 left of its middle, so they span -0.31 to -0.03 and 0.03
 * to 0.31, around the eyes at -0.16 and 0.16.
 */
const GLASSES = [-0.17, 0.17]
  .map(
    (x) =>
      `<path d="M${x - 0.14},-.05 h.28 l-.04,.17 -.1,.04 -.1,-.04z" fill="#ffffff" fill-opacity=".25" stroke="#0E1340" stroke-width=".026" stroke-linejoin="round"/>`,
  )
  .join('');

/** Eyes closed and singing. */
function face(skin: string): string {
  const dark = inShadow(skin, 0.85);
  const eye = (x: number) =>
    `<path d="M${x - 0.075},.02 L${x},.05 L${x + 0.075},.02" fill="none" stroke="${dark}" stroke-width=".024" stroke-linecap="round" stroke-linejoin="round"/>`;
  return [
    eye(-0.16),
    eye(0.16),
    polygon(
      [
        [0, 0.02],
        [0.055, 0.18],
        [-0.03, 0.18],
      ],
      inShadow(skin, 0.18),
    ),
    polygon(
      [
        [-0.08, 0.28],
        [0.08, 0.28],
        [0, 0.38],
      ],
      '#7A1630',
    ),
  ].join('');
}

/**
 * Measured in heads, so it belongs inside the figure's group. The stand comes first, so that the
 * microphone covers its upper end.
 */
const MICROPHONE =
  '<path d="M.12,.62 L.34,1.7" stroke="#D9D4DE" stroke-width=".05"/>' +
  '<path d="M-.02,.5 l.12,-.07 .12,.07 .01,.13 -.1,.08 -.12,-.06z" fill="#3A3F6B"/>' +
  '<path d="M-.02,.5 l.12,-.07 .02,.14 -.11,.08z" fill="#7D83B5"/>';

/** The light of three lamps above the stage. */
function beams(color: string): string {
  // Measured in the view's units, not in heads. A beam widens from 0.04 at the top to 0.44 at the
  // bottom, and the three lean towards the singer at 0.75.
  const beam = (from: number, to: number) =>
    `<polygon points="${from - 0.02},0 ${from + 0.02},0 ${to + 0.22},1 ${to - 0.22},1" fill="${color}" opacity=".22"/>`;
  return beam(0.2, 0.62) + beam(0.75, 0.75) + beam(1.3, 0.88);
}

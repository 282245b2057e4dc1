/*
 * Puts together ten square pictures as SVG text and saves them as JPEGs. Small builders return
 * pieces of markup, and a picture is these pieces joined in order, so a later piece covers an
 * earlier one. That is why a ground comes first, and why moving a line changes what hides what.
 * Chance comes from `randomFrom` with fixed seeds.
 */
import { mix } from '../colour';
import { saveAsset } from '../files';
import { digit } from '../figures/digits';
import { medal } from '../figures/medal';
import { person, type Person, skinTones } from '../figures/person';
import { heartOf, robot } from '../figures/robot';
import {
  bolt,
  card,
  phone,
  pin,
  giftBox,
  giftLid,
  shadow,
  star,
  STEEL,
  television,
  trophy,
} from '../figures/things';
import { type Point, read } from '../heart';
import { groups, NAVY } from '../palette';
import { randomFrom } from '../random';
import { corners, limb, plate, slab } from '../solids/bodies';
import { draw, groupPaint, laid, block, type Paint, paintOf, WHITE } from '../solids/paint';
import { at, posed, sized, turned } from '../solids/pose';
import { facet, place, render } from '../svg';
import { mesh, middleOf } from './mesh';

const SIZE = 960;
const HAIR = ['#3a2140', '#7a3f24', '#d99a3a', '#2a2036', '#b5402e', '#5b2e2a'].map((tone) =>
  paintOf(tone),
);

/** The card's ground: large facets in a group's shades, lighter in the middle. */
function ground(group: number, seed: number): string {
  // The same generator makes the mesh and then picks the shades, so one more call to it shifts the
  // choices that follow.
  const random = randomFrom(seed);
  const { shades } = groups[group];
  return mesh(SIZE, SIZE, 290, random)
    .map((shape) => {
      const [x, y] = middleOf(shape);
      // 1 at the point 480, 440 and 0 from 620 away. The middle of the lower edge is 520 away and
      // gets 1 - 520 / 620 = 0.16; the upper corners, 651 away, are held at 0.
      const near = Math.max(0, 1 - Math.hypot(x - 480, y - 440) / 620);
      const tint = mix(shades[Math.floor(random() * 4)], shades[3], 0.35);
      // The share of white goes from 0.2 at the far corners to 0.62 in the middle.
      return facet(shape, mix(tint, '#ffffff', 0.2 + 0.42 * near), 1.5);
    })
    .join('');
}

/**
 * The index alone decides how a fan looks, so the same number gives the same person in several
 * pictures. Steps of 3 through 7 groups give seven neighbouring indices seven different clothes: 1
 * wears group 4, 2 group 7, 3 group 3. The wish is spread last and wins, even with `undefined`:
 * `face: undefined` takes the glad face away.
 */
const fan = (index: number, wish: Partial<Person> = {}) =>
  person({
    skin: skinTones[index % skinTones.length],
    hair: HAIR[index % HAIR.length],
    clothes: groupPaint(1 + ((index * 3) % 7)),
    cut: (['short', 'long', 'bun'] as const)[index % 3],
    face: 'glad',
    ...wish,
  });

/** Somebody's round picture, as on a profile. */
const portrait = (x: number, y: number, radius: number, group: number, who: string) =>
  medal(x, y, radius, group, place(0, radius * 0.3, radius / 84, who));

/** A phone's page: facets of a group, a round picture and some lines. */
function page(group: number, content: string): string {
  const random = randomFrom(group + 50);
  const { shades } = groups[group];
  const facets = mesh(76, 140, 34, random).map((shape) =>
    facet(shape, mix(shades[Math.floor(random() * 4)], NAVY, 0.12 + 0.3 * random()), 0.3),
  );
  // The mesh counts from its upper left corner, 76 by 140. Moving it by half of that puts 0, 0 in
  // the page's middle, from where the content is placed.
  return `${place(-38, -70, 1, facets.join(''))}${content}`;
}
/**
 * Lines of text as bars, centred on 0 and 9 apart. With `bars(6, [44, 30])` the first starts at x
 * -22, y 6 and the second at x -15, y 15. Only the first is fully opaque.
 */
const bars = (y: number, widths: number[]) =>
  widths
    .map(
      (width, i) =>
        `<rect x="${-width / 2}" y="${y + i * 9}" width="${width}" height="5" rx="2.5" fill="#ffffff" opacity="${i ? 0.6 : 1}"/>`,
    )
    .join('');
/**
 * A row centred on 0 for any number of hearts: three stand at -19, 0 and 19, two at -9.5 and 9.5.
 */
const hearts = (y: number, list: number[]) =>
  list
    .map((group, i) => place((i - (list.length - 1) / 2) * 19, y, 1, heartOf(group, 14)))
    .join('');

const brush = (paint: Paint) => {
  // Steps of a pose apply from left to right: enlarged, tilted, then moved to the robot's right
  // hand. The three parts share it, so they stay together. The steel part reaches from -40 to -24
  // and so covers the joint between handle and tip.
  const pose = posed(sized(1.4), turned(0, 0, 24), at(98, -20, 70));
  return (
    draw(limb([0, 40, 0], [0, -26, 0], 5, 6), paintOf('#f3c27a'), pose) +
    draw(slab(plate(17, 16, 2), 12), STEEL, posed(at(0, -32), pose)) +
    draw(limb([0, -40, 0], [0, -66, 0], 9, 3), paint, pose)
  );
};

/**
 * A block is placed by its middle, hence the average. A top of 500 and a foot of 800 give a height
 * of 300 around y 650.
 */
const column = (x: number, top: number, width: number, group: number, foot = 800) =>
  block(width, foot - top, 90, group, posed(turned(7, 0), at(x, (top + foot) / 2)));

/** A letter whose five digits are all that matters. */
function letter(): string {
  const pose = posed(turned(6, -8, -3), at(480, 520));
  const paper = plate(760, 480, 24, 2);
  // Four triangles that meet at 20, 10 and together fill the sheet of 760 by 480. Their slightly
  // different whites show the folds.
  const folds = [
    '-380,-240 380,-240 20,10',
    '-380,-240 20,10 -380,240',
    '380,-240 380,240 20,10',
    '-380,240 20,10 380,240',
  ].map((shape, i) => facet(read(shape), ['#ffffff', '#f6f5fc', '#eceaf7', '#f1eff9'][i], 1));
  // The middles are 134 apart, from -268 to 268. Boxes 112 wide leave gaps of 22, and the outer
  // ones end at 324, inside the sheet's edge at 380.
  const boxes = [1, 2, 3, 4, 5].map((value, i) => {
    const x = (i - 2) * 134;
    const colour = groups[[4, 5, 6, 3, 4][i]].shades[0];
    return (
      `<rect x="${x - 56}" y="46" width="112" height="140" rx="18" fill="#ffffff" stroke="${colour}" stroke-width="8"/>` +
      place(x, 116, 1.9, digit(value, colour, 10))
    );
  });
  const stamp =
    '<rect x="196" y="-200" width="140" height="164" rx="8" fill="#ffffff" stroke="#d5d0ee" stroke-width="5" stroke-dasharray="11 9"/>' +
    place(266, -116, 1, heartOf(5, 104));
  // The sheet is 26 thick, so its front is 13 before its middle, and the drawing is laid there.
  // The clip repeats the sheet's size and its corner radius of 24, or the folds would stick out at
  // the round corners.
  return (
    draw(slab(paper, 26), WHITE, pose) +
    laid(
      posed(at(0, 0, 13), pose),
      `<clipPath id="paper"><rect x="-380" y="-240" width="760" height="480" rx="24"/></clipPath>` +
        `<g clip-path="url(#paper)">${folds.join('')}</g>${stamp}${boxes.join('')}`,
    )
  );
}

/**
 * Each entry is a function, so a picture isn't put together before `drawOnboarding` calls it. The
 * place in the list becomes the file's number: a new entry in between renumbers those after it.
 */
const profile = [
  () =>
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
    star(46, 7, posed(turned(0, 0, 12), at(640, 190))) +
    star(30, 5, posed(turned(0, 0, -14), at(142, 220))) +
    place(800, 250, 1, heartOf(5, 84, 12)),
  () => {
    // Six portraits, 60 degrees apart, from the top clockwise: the first is at 480, 152. The
    // ring's radius of 318 leaves 318 - 176 - 98 = 44 between them and the large portrait in the
    // middle.
    const ring = Array.from({ length: 6 }, (_, i) => {
      const turn = ((i * 60 - 90) * Math.PI) / 180;
      const [x, y] = [480 + 318 * Math.cos(turn), 470 + 318 * Math.sin(turn)].map(Math.round);
      // Steps of 2 through 7 groups give the six rings the groups 3, 5, 7, 2, 4 and 6. The fans
      // start at 1, since the middle one is fan 0.
      return portrait(x, y, 98, 1 + ((i * 2 + 2) % 7), fan(i + 1));
    });
    return (
      ground(3, 5) +
      ring.join('') +
      portrait(480, 470, 176, 4, fan(0, { cut: 'long', clothes: groupPaint(7) }))
    );
  },
  () =>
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
      .join(''),
];

/**
 * Odd singers get a left hand of their own; for even ones `person` receives `undefined`.
 */
const singer = (index: number) =>
  fan(index, {
    face: 'singing',
    sings: true,
    right: [40, 26, 60],
    left: index % 2 ? [-80, -36, 10] : undefined,
  });

/**
 * The first picture is a podium with columns 300, 248 and 380 high. The singers come before the
 * columns, so the column fronts hide what hangs below their tops, and the digits come after them.
 */
const predictions = [
  () =>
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
    star(38, 7, posed(turned(0, 0, 10), at(300, 120))) +
    star(30, 4, posed(turned(0, 0, -12), at(668, 132))) +
    place(850, 220, 1, heartOf(4, 78, 14)) +
    place(104, 210, 1, heartOf(6, 70, -12)),
  () => {
    const random = randomFrom(21);
    const land = corners(14, 1).map(([x, y], i): Point => {
      // Makes an uneven coast: each corner lies 330 to 400 from the middle, and every third, from
      // the first on, 40 further out.
      const reach = 330 + 70 * random() + (i % 3 ? 0 : 40);
      return [x * reach, y * reach];
    });
    // Tilts the land backwards. The slab and the fields on it must share this pose to stay on each
    // other.
    const lay = posed(turned(-56), at(480, 610));
    const fields = land.map((corner, i) => {
      // The remainder joins the last corner with the first, which closes the coast.
      const next = land[(i + 1) % land.length];
      const tint = groups[i % 3 ? 1 : 2].shades[i % 4];
      // Points halfway to the middle. They split each wedge into two facets at the coast and one
      // that ends in the middle.
      const inner: Point[] = [corner, next].map(([x, y]) => [x * 0.5, y * 0.5]);
      return (
        facet([corner, next, inner[1]], mix(tint, '#ffffff', 0.1), 1.5) +
        facet([corner, inner[1], inner[0]], mix(tint, NAVY, 0.1), 1.5) +
        facet([[0, 0], inner[0], inner[1]], mix(tint, '#ffffff', 0.24), 1.5)
      );
    });
    // The fields are laid at 35, half of the land's thickness of 70. Pins and trophy don't use the
    // land's pose, so they stand upright, and they come later to cover it.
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
      star(34, 7, posed(turned(0, 0, 14), at(318, 246))) +
      star(34, 7, posed(turned(0, 0, -14), at(638, 246)))
    );
  },
  () =>
    ground(2, 17) +
    shadow(480, 790, 360) +
    letter() +
    pin(5, posed(sized(3.7), at(262, 470, 300))) +
    place(782, 190, 1, heartOf(4, 92, 12)) +
    star(36, 7, posed(turned(0, 0, 12), at(470, 178))) +
    star(28, 3, posed(turned(0, 0, -16), at(120, 236))),
];

const onStage = `<rect x="-80" y="-50" width="160" height="100" fill="#241a63"/>${place(0, -6, 1, heartOf(4, 126))}`;

/**
 * In the first picture the two viewers come after the television and before the blocks of the
 * sofa, which therefore hide their lower halves.
 */
const viewing = [
  () =>
    ground(4, 23) +
    television(posed(sized(4.3), at(480, 330)), onStage + place(0, 10, 0.6, singer(1)), 'screen') +
    place(330, 700, 1.8, fan(3, { isFromBehind: true, face: undefined, head: [0, -12, 0] })) +
    place(630, 700, 1.8, fan(5, { isFromBehind: true, face: undefined, head: [0, 12, 0] })) +
    block(780, 230, 90, 7, posed(turned(8), at(480, 850))) +
    block(124, 270, 130, 7, posed(turned(8), at(92, 860))) +
    block(124, 270, 130, 7, posed(turned(8), at(868, 860))),
  () =>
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
    star(40, 7, posed(turned(0, 0, 10), at(170, 560))) +
    star(50, 7, posed(turned(0, 0, -8), at(376, 446))) +
    star(62, 7, posed(turned(0, 0, 8), at(578, 328))),
  () =>
    ground(5, 31) +
    shadow(480, 806, 330) +
    card(groupPaint(3), posed(sized(2.5), turned(0, 0, -22), at(300, 440)), heartOf(7, 40)) +
    card(groupPaint(1), posed(sized(2.5), turned(0, 0, 22), at(670, 420)), heartOf(4, 40)) +
    trophy(posed(sized(3.1), at(480, 400))) +
    giftBox(4, 7, posed(sized(4.3), at(480, 650))) +
    giftLid(4, 7, posed(sized(3.9), turned(0, 0, -19), at(284, 176))) +
    star(36, 7, posed(turned(0, 0, -12), at(560, 130))) +
    star(46, 2, posed(turned(0, 0, 14), at(826, 196))) +
    place(140, 560, 1, heartOf(6, 84, -14)) +
    place(824, 556, 1, heartOf(3, 92, 12)),
  () => {
    // The path starts and ends at the x of the two phones, which are drawn after it and cover its
    // ends. The large heart covers the point 480, 740, where its two curves meet.
    const cord = (colour: string, width: number) =>
      `<path d="M262 668C262 850 420 840 480 740S700 850 700 668" fill="none" stroke="${colour}" ` +
      `stroke-width="${width}" stroke-linecap="round"/>`;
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
      star(26, 7, posed(turned(0, 0, 10), at(480, 460))) +
      star(20, 7, posed(turned(0, 0, 10), at(480, 180)))
    );
  },
];

export async function drawOnboarding(): Promise<void> {
  // The names of the three constants are also the folders' names, so renaming one moves its files.
  for (const [folder, pictures] of Object.entries({ profile, predictions, viewing }))
    for (const [i, picture] of pictures.entries()) {
      // 4:4:4 keeps colour at full resolution. Otherwise the edges between facets of different
      // colours would blur.
      const jpeg = { quality: 84, chromaSubsampling: '4:4:4', mozjpeg: true };
      const drawn = await render(SIZE, SIZE, picture()).jpeg(jpeg).toBuffer();
      saveAsset(`img/onboarding/${folder}/${i + 1}.jpg`, drawn);
    }
}

/*
 * Builds a trophy as one SVG string and has sharp turn it into a PNG. `trophyPicture` stacks a
 * rosette, a medal with a motif and, if there is a number, a plaque. They are joined in that order
 * because later SVG elements cover earlier ones. Rosette and medal take the viewer's group, while
 * the motif gets the group from `across`, so that it stands out.
 */
import sharp from 'sharp';
import { groups, NAVY } from '../brand/palette';
import { DIGIT_STEP, numeral } from '../figures/digits';
import { medal } from '../figures/medal';
import { person, skinTones } from '../figures/person';
import { heartOf } from '../figures/robot';
import * as things from '../figures/things';
import { corners } from '../solids/bodies';
import { groupPaint, paintOf, WHITE } from '../solids/paint';
import { at, posed, sized, turned } from '../solids/pose';
import { drawing, render } from '../tools/drawing';
import { facet, place } from '../tools/svg';

const PIXELS = 300;
/**
 * The shift comes last, so `y` is neither turned nor scaled.
 */
const tilted = (size: number, y = 0) => posed(turned(8, -14), sized(size), at(0, y));

/**
 * `kind` picks skin, hair and cut together. Hair and cut have three entries, so it must be 0, 1 or
 * 2.
 */
const somebody = (x: number, y: number, size: number, group: number, kind: number) =>
  place(
    x,
    y,
    size,
    person({
      skin: skinTones[kind],
      hair: paintOf(['#7a3f24', '#2a2036', '#d99a3a'][kind]),
      clothes: groupPaint(group),
      cut: (['long', 'bun', 'short'] as const)[kind],
      face: 'glad',
    }),
  );

const dots = (colour: string) =>
  [-24, 0, 24].map((x) => `<circle cx="${x}" r="8" fill="${colour}"/>`).join('');

/** The motif of the medal, about 110 wide, in a group's colours. */
const motifs = {
  heart: (group) => heartOf(group, 108),
  crystal: (group) => things.crystal(group, posed(sized(0.95), at(0, -6))),
  bubble: (group) => things.bubble(groupPaint(group), tilted(0.95, -6), dots('#ffffff')),
  question: (group) => things.bubble(groupPaint(group), tilted(0.95, -6), things.question('#fff')),
  like: (group) => things.bubble(WHITE, tilted(1, -6), heartOf(group, 58)),
  card: (group) =>
    things.card(groupPaint(3), posed(turned(0, -10, -18), at(-18, 2)), '') +
    things.card(
      groupPaint(group),
      posed(turned(0, -14, 10), at(10, 0)),
      things.star(20, 7, at(0, 0)),
    ),
  // Box and lid are shifted before the shared tilt, so the lid stays above the box along its
  // tilted upright.
  gift: (group) =>
    things.giftBox(group, 7, posed(at(0, 14), tilted(1))) +
    things.giftLid(group, 7, posed(at(0, -22), tilted(1))),
  pin: (group) => things.pin(group, posed(sized(1.5), at(0, 52))),
  cup: (group) => things.trophy(tilted(1), group),
  star: (group) => things.star(56, group, at(0, 2)),
  television: (group) => things.television(tilted(0.68, -6), heartOf(group, 76), 'screen'),
  phone: (group) =>
    things.phone(posed(turned(4, -14, 10), sized(0.8)), heartOf(group, 52), 'screen'),
  person: (group) => somebody(0, 4, 0.72, group, 1),
  // The person in the middle comes last and so stands in front of the two with fixed groups.
  people: (group) =>
    somebody(-38, 4, 0.48, 3, 0) + somebody(38, 4, 0.48, 7, 2) + somebody(0, 10, 0.6, group, 1),
} satisfies Record<string, (group: number) => string>;

export interface TrophyLook {
  motif: keyof typeof motifs;
  /**
   * The viewer group whose colours the medal has. The motif has those on the other side of the
   * wheel.
   */
  group: number;
  /**
   * Leaving it out or giving 0 draws no plaque.
   */
  number?: number;
}

/**
 * Three groups further on a wheel of 1 to 7: group 2 gives 5, and group 6 wraps round to 2.
 */
const across = (group: number) => ((group + 2) % 7) + 1;

/** A round badge with two ribbons below it. */
function rosette(group: number): string {
  const { shades } = groups[group];
  const ribbons = [-1, 1].map((side) =>
    facet(
      [
        [side * 14, 50],
        [side * 62, 40],
        [side * 88, 112],
        [side * 60, 104],
        [side * 44, 128],
      ],
      shades[side < 0 ? 1 : 0],
    ),
  );
  // Thin triangles from the middle to the rim. The remainder joins the last corner to the first,
  // which closes the ring.
  const notches = corners(32, 108, 0.9).map((corner, index, all) =>
    facet([[0, 0], corner, all[(index + 1) % all.length]], shades[index % 2 ? 0 : 2], 0.6),
  );
  return ribbons.join('') + notches.join('');
}

function plaque(number: number): string {
  // The digits are drawn at scale 0.66, so their step shrinks by the same factor. Short numbers
  // keep the minimum of 58, slightly wider than the height of 54.
  const width = Math.max(58, String(number).length * DIGIT_STEP * 0.66 + 28);
  return (
    `<rect x="${-width / 2}" y="-27" width="${width}" height="54" rx="27" fill="${NAVY}" stroke="#ffffff" stroke-width="5"/>` +
    place(0, 0, 0.66, numeral(number, '#ffffff', 10))
  );
}

export function trophyPicture({ motif, group, number }: TrophyLook, isLocked: boolean) {
  const content =
    rosette(group) +
    medal(0, 0, 80, group, motifs[motif](across(group))) +
    (number ? place(0, 88, 1, plaque(number)) : '');
  // The content is drawn around 0,0 and moved to 124,114. The ribbons reach down to 128, so they
  // end at 242 of 248.
  const picture = sharp(Buffer.from(drawing([248, 248], PIXELS, place(124, 114, 1, content))));
  return render(picture.grayscale(isLocked), 'trophy.png');
}

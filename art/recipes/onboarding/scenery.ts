/*
 * Supplies the backgrounds, people and small props that the scenes are assembled from, as SVG
 * markup to be joined in painting order. Backgrounds and pages hand a seeded random source to the
 * mesh first and then draw from it per facet, so an extra draw changes the facets after it. People
 * start from an index that selects their looks, and callers override single traits.
 */
import { groups, NAVY } from '../../brand/palette';
import { medal } from '../../figures/medal';
import { person, type Person, skinTones } from '../../figures/person';
import { star } from '../../figures/things';
import { block, groupPaint, paintOf } from '../../solids/paint';
import { at, posed, turned } from '../../solids/pose';
import { mix } from '../../tools/colour';
import { mesh, middleOf } from '../../tools/mesh';
import { randomFrom } from '../../tools/random';
import { facet, place } from '../../tools/svg';

/**
 * Many scenes and the light in the background use 480 as the middle, so another size needs those
 * literals changed too.
 */
export const SIZE = 960;
const HAIR = ['#3a2140', '#7a3f24', '#d99a3a', '#2a2036', '#b5402e', '#5b2e2a'].map((tone) =>
  paintOf(tone),
);

/** The background of the card: large facets in the shades of a group, lighter in the middle. */
export function ground(group: number, seed: number): string {
  const random = randomFrom(seed);
  const { shades } = groups[group];
  return mesh(SIZE, SIZE, 290, random)
    .map((shape) => {
      const [x, y] = middleOf(shape);
      // Falls from 1 at 480, 440 to 0 at a distance of 620, and the maximum stops it there. The
      // share of white thus runs from 0.2 in the corners to 0.62 in the middle.
      const near = Math.max(0, 1 - Math.hypot(x - 480, y - 440) / 620);
      const tint = mix(shades[Math.floor(random() * 4)], shades[3], 0.35);
      return facet(shape, mix(tint, '#ffffff', 0.2 + 0.42 * near), 1.5);
    })
    .join('');
}

/**
 * The wish is spread last, so it wins even where it holds undefined, which is how a caller removes
 * the glad face. Index 3 gives clothes of group 3 and the short cut.
 */
export const fan = (index: number, wish: Partial<Person> = {}) =>
  person({
    skin: skinTones[index % skinTones.length],
    hair: HAIR[index % HAIR.length],
    clothes: groupPaint(1 + ((index * 3) % 7)),
    cut: (['short', 'long', 'bun'] as const)[index % 3],
    face: 'glad',
    ...wish,
  });

/** Somebody's round picture, as on a profile. */
export const portrait = (x: number, y: number, radius: number, group: number, who: string) =>
  medal(x, y, radius, group, place(0, radius * 0.3, radius / 84, who));

/** A page on a phone: facets of a group, a round picture and some lines. */
export function page(group: number, content: string): string {
  const random = randomFrom(group + 50);
  const { shades } = groups[group];
  const facets = mesh(76, 140, 34, random).map((shape) =>
    facet(shape, mix(shades[Math.floor(random() * 4)], NAVY, 0.12 + 0.3 * random()), 0.3),
  );
  // Moves the 76 by 140 mesh so that the page's middle becomes the origin for the content.
  return `${place(-38, -70, 1, facets.join(''))}${content}`;
}
export const bars = (y: number, widths: number[]) =>
  widths
    .map(
      (width, i) =>
        `<rect x="${-width / 2}" y="${y + i * 9}" width="${width}" height="5" rx="2.5" fill="#ffffff" opacity="${i ? 0.6 : 1}"/>`,
    )
    .join('');
export const starAt = (x: number, y: number, size: number, group: number, lean: number) =>
  star(size, group, posed(turned(0, 0, lean), at(x, y)));

/** A box on the ground. */
export const column = (x: number, top: number, width: number, group: number, foot = 800) =>
  block(width, foot - top, 90, group, posed(turned(7, 0), at(x, (top + foot) / 2)));

export const singer = (index: number) =>
  fan(index, {
    face: 'singing',
    sings: true,
    right: [40, 26, 60],
    left: index % 2 ? [-80, -36, 10] : undefined,
  });

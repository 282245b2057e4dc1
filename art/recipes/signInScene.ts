/*
 * Draws the sign-in page's tall background as a JPEG and six smaller pictures as PNG, all into
 * img/signin. The background is built from back to front: a sky of triangles with confetti, four
 * faint beams, then a crowd. The logos, the family and the smiling heart are separate functions
 * that return SVG for a page of fixed size, and `drawSignInScene` must pass `save` the same size.
 * Chance comes from a generator with a fixed seed, so the pictures repeat from run to run.
 */
import { type Point, read } from '../brand/heart';
import { groups, NAVY } from '../brand/palette';
import { widthOf, word, wordmark, WORDMARK_WIDTH } from '../brand/wordmark';
import { crowd } from '../figures/crowd';
import { medal } from '../figures/medal';
import { person, skinTones } from '../figures/person';
import { heartOf } from '../figures/robot';
import { corners } from '../solids/bodies';
import { groupPaint, paintOf } from '../solids/paint';
import { mix } from '../tools/colour';
import { saveAsset } from '../tools/files';
import { mesh, middleOf } from '../tools/mesh';
import { randomFrom } from '../tools/random';
import { facet, place, render } from '../tools/svg';
import { brandHeart } from './appIcons';

const WIDTH = 1080;
const HEIGHT = 2340;
const INK = '#282623';

/**
 * A beam is 20 wide at its upper end and twice `spread` at the lower edge, shifted sideways by
 * `reach`. The first one, with 90, 520 and 190, runs from x 80 to 100 at the top to x 420 to 800
 * at the bottom.
 */
const beam = (x: number, reach: number, spread: number, colour: string, opacity: number) =>
  `<polygon points="${x - 10},-40 ${x + 10},-40 ${x + reach + spread},2340 ${x + reach - spread},2340" ` +
  `fill="${colour}" opacity="${opacity}"/>`;

/**
 * From back to front: a row lies 130 lower than the one before, with two people fewer and a size
 * 0.42 larger.
 */
const ROWS = [
  { y: 1960, people: 8, size: 1.15, colour: '#8a3fd0' },
  { y: 2090, people: 6, size: 1.57, colour: '#5a2bb0' },
  { y: 2220, people: 4, size: 1.99, colour: '#2f2180' },
];

function sky(): string {
  // The mesh, the tints and the confetti draw from this one sequence in turn. An extra call
  // anywhere changes what comes after it.
  const random = randomFrom(41);
  const facets = mesh(WIDTH, HEIGHT, 290, random).map((shape) => {
    const [x, y] = middleOf(shape);
    // `near` is 1 at 540,1900, behind the crowd, and falls to 0 with distance; `above` does the
    // same around a point over the upper edge. At 540,1900 `above` is 0, so the tint takes 0.16 +
    // 0.5 = 0.66 of the bright colour, plus up to 0.08 by chance.
    const near = Math.max(0, 1 - Math.hypot((x - 540) * 1.1, (y - 1900) * 0.62) / 1050);
    const above = Math.max(0, 1 - Math.hypot(x - 540, y + 100) / 900);
    const tint = mix(
      NAVY,
      mix('#5a1fb4', '#b03fe0', near),
      0.16 + 0.5 * near + 0.3 * above + 0.08 * random(),
    );
    return facet(shape, tint, 1.5);
  });
  const confetti = Array.from({ length: 46 }, () => {
    const [x, y] = [random() * WIDTH, random() * 1750];
    const colour = groups[1 + Math.floor(random() * 7)].shades[Math.floor(random() * 4)];
    const shape = corners(3, 9 + 20 * random()).map(([a, b]): Point => [
      a,
      b * (0.45 + 0.55 * random()),
    ]);
    // Leave the middle free for the text.
    const isFree = y < 520 || (Math.abs(x - 540) > 430 && (y < 980 || y > 1600));
    // Above 520 confetti may lie anywhere. From there to 980, and again below 1600, it stays more
    // than 430 from the middle, and between 980 and 1600 there is none. A dropped piece doesn't
    // draw its angle from `random`, so a change of these limits also changes the pieces that
    // follow.
    return isFree ? place(x, y, 1, facet(shape, colour, 0.5), random() * 360) : '';
  });
  return facets.join('') + confetti.join('');
}

const background = () =>
  sky() +
  beam(90, 520, 190, groups[5].light, 0.1) +
  beam(990, -520, 190, groups[3].light, 0.1) +
  beam(380, -330, 170, groups[4].light, 0.1) +
  beam(700, 330, 170, groups[2].light, 0.07) +
  crowd(WIDTH, ROWS);

/** The maker's logo, 60 high: two play signs that form a B. */
const sign = (colour: string) =>
  ['0,0 0,28 26,14', '0,31 0,61 31,46']
    .map((shape) => {
      const [top, bottom, tip] = read(shape);
      // The ridge lies at 56% of the way to the tip: for a tip at 26,14 it is 14.56,14. The
      // smaller triangle is painted at full strength over the paler whole one, which gives a fold.
      // Joining the points with spaces writes each as `x,y`, as SVG expects.
      const ridge = `${tip[0] * 0.56},${tip[1]}`;
      return (
        `<polygon points="${shape}" fill="${colour}" opacity="0.66"/>` +
        `<polygon points="${[top, bottom, ridge].join(' ')}" fill="${colour}"/>`
      );
    })
    .join('');

function accountLogo(colour: string): string {
  const maker = widthOf('BRAKKO');
  // The scale makes both words and the gap of 66 together 456 wide. They start at 72 and so end at
  // 528, 16 before the right edge of 544. `64 - size * 50` puts the middle of letters 100 high at
  // half the page's height.
  const size = 456 / (maker + 66 + widthOf('KONTO'));
  const words = word('BRAKKO', colour, 24) + place(maker + 66, 0, 1, word('KONTO', colour, 11));
  return place(12, 28, 1.2, sign(colour)) + place(72, 64 - size * 50, size, words);
}

function makerLogo(): string {
  const size = 284 / widthOf('BRAKKO');
  return place(132, 2, 1.55, sign('#ffffff')) + place(12, 110, size, word('BRAKKO', '#ffffff', 25));
}

const contestLogo = () =>
  place(180, 146, 1, brandHeart(300)) +
  place((360 - WORDMARK_WIDTH * 0.42) / 2, 306, 0.42, wordmark('#ffffff'));

/** A child and an adult who agree. */
const family = () =>
  medal(
    195,
    195,
    174,
    4,
    place(
      -52,
      14,
      1.5,
      person({
        skin: skinTones[0],
        hair: paintOf('#5b2e2a'),
        clothes: groupPaint(3),
        cut: 'long',
        face: 'glad',
        head: [0, 14, 5],
      }),
    ) +
      place(
        72,
        96,
        1.16,
        person({
          skin: skinTones[0],
          hair: paintOf('#7a3f24'),
          clothes: groupPaint(7),
          face: 'glad',
          head: [-4, -16, -6],
        }),
      ),
  ) + place(322, 70, 1, heartOf(5, 100, 10));

const smiling = () =>
  place(195, 200, 1, heartOf(5, 350)) +
  `<g fill="${NAVY}"><circle cx="146" cy="160" r="15"/><circle cx="244" cy="160" r="15"/></g>` +
  '<g fill="#ffffff"><circle cx="141" cy="154" r="5"/><circle cx="239" cy="154" r="5"/></g>' +
  `<path d="M146 208Q195 262 244 208" fill="none" stroke="${NAVY}" stroke-width="14" stroke-linecap="round"/>`;

export async function drawSignInScene(): Promise<void> {
  const save = async (name: string, width: number, height: number, content: string) =>
    saveAsset(
      `img/signin/${name}.png`,
      await render(width, height, content)
        .png({ palette: true, quality: 97, effort: 10 })
        .toBuffer(),
    );
  // Colour is kept at full resolution with 4:4:4, because halving it would blur the edges between
  // the bright triangles.
  const jpeg = { quality: 84, chromaSubsampling: '4:4:4', mozjpeg: true };
  const picture = render(WIDTH, HEIGHT, background()).jpeg(jpeg);
  saveAsset('img/signin/background.jpg', await picture.toBuffer());
  await save('kvintora', 360, 360, contestLogo());
  await save('brakko', 308, 172, makerLogo());
  await save('brakkokonto', 544, 128, accountLogo(INK));
  await save('brakkokonto_white', 544, 128, accountLogo('#ffffff'));
  await save('under14', 390, 390, family());
  await save('smileyheart', 390, 390, smiling());
}

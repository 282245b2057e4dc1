/*
 * Draws the pictures for reaching a new rank: a large star, a festive background in two versions,
 * and small signs. Nearly everything is made of flat triangles, and depth comes only from giving
 * neighbouring triangles different shades. The background is built from a fresh generator with a
 * fixed seed on each call, so the plain version and the one that fades to black show the same
 * scene.
 */
import type { Point } from '../brand/heart';
import { groups, NAVY } from '../brand/palette';
import { corners } from '../solids/bodies';
import { mix } from '../tools/colour';
import { saveAsset } from '../tools/files';
import { mesh, middleOf } from '../tools/mesh';
import { randomFrom } from '../tools/random';
import { facet, place, render } from '../tools/svg';

/** A star whose points have a bright and a dark side. */
function ridged(radius: number, inner: number, group: number): string {
  const { shades } = groups[group];
  const outline = corners(10, radius, inner);
  return outline
    .map((corner, i) => {
      const next = outline[(i + 1) % outline.length];
      const [x] = middleOf([corner, next]);
      // Every second slice takes the later pair of shades, and the left half moves on by one
      // within its pair. Slice 4 on the left gets shades[3], and slice 5 there gets shades[1].
      const tone = i % 2 ? 0 : 2;
      return facet([[0, 0], corner, next], shades[tone + (x < 0 ? 1 : 0)], 0.8);
    })
    .join('');
}

const WIDTH = 1290;
const HEIGHT = 720;
const MIDDLE: Point = [645, 290];

/** Rays from the star, and confetti of triangles: the background of "a new level". */
function party(): string {
  // Shared by the mesh, the ground and the confetti in that order, so a change to an earlier one
  // also moves the later ones.
  const random = randomFrom(17);
  const { shades } = groups[3];
  const deep = mix(shades[0], '#1a1f7a', 0.62);
  const ground = mesh(WIDTH, HEIGHT, 230, random).map((shape) => {
    const [x, y] = middleOf(shape);
    // 1 behind the star and 0 from 760 pixels away, so the ground is brightest around the star.
    const near = Math.max(0, 1 - Math.hypot(x - MIDDLE[0], y - MIDDLE[1]) / 760);
    return facet(shape, mix(deep, shades[0], 0.55 * near + 0.14 * random()), 1.5);
  });
  const rays = Array.from({ length: 14 }, (_, i) => {
    // 14 rays with about 26 degrees between them, each some 10 degrees wide. At a length of 1000
    // they run past the picture's corners.
    const turn = ((i + 0.25) / 14) * 2 * Math.PI;
    const [from, to] = [turn - 0.085, turn + 0.085].map((edge): Point => [
      MIDDLE[0] + 1000 * Math.cos(edge),
      MIDDLE[1] + 1000 * Math.sin(edge),
    ]);
    // Joining turns each point into "x,y", which is the form that the points attribute needs.
    return `<polygon points="${[MIDDLE, from, to].join(' ')}" fill="#ffffff" opacity="0.07"/>`;
  });
  const confetti = Array.from({ length: 64 }, () => {
    // The least distance of 260 keeps the pieces off the star. Stretched to the picture's shape,
    // that is 299 pixels sideways and 187 up or down.
    const [turn, away] = [random() * 2 * Math.PI, 260 + 480 * random()];
    const [x, y] = [
      MIDDLE[0] + away * 1.15 * Math.cos(turn),
      MIDDLE[1] + away * 0.72 * Math.sin(turn),
    ];
    const colour = groups[1 + Math.floor(random() * 7)].shades[2 + Math.floor(random() * 2)];
    const size = 8 + 17 * random();
    // Each corner is flattened by its own amount, so that no piece is a regular triangle.
    const shape = corners(3, size).map(([a, b]): Point => [a, b * (0.5 + 0.5 * random())]);
    // Leave the lower middle free for the text.
    const isFree = y < 470 || Math.abs(x - MIDDLE[0]) > 380;
    // The angle is drawn only for pieces that are kept, so changing the free area also changes the
    // pieces that follow.
    return isFree ? place(x, y, 1, facet(shape, colour, 0.5), random() * 360) : '';
  });
  return ground.join('') + rays.join('') + confetti.join('');
}

/** The background above the rewards, which fades into black. */
const nightfall = () =>
  '<linearGradient id="dusk" x2="0" y2="1"><stop offset="0.45" stop-opacity="0"/><stop offset="1"/></linearGradient>' +
  `<rect width="${WIDTH}" height="${HEIGHT}" fill="url(#dusk)"/>`;

/** A disc of facets with a star on it. Its middle is at 0,0. */
function rosette(rim: string[], face: string[], star: string): string {
  // One triangle from the middle to each side of the outline, with the colours used in turn. 24
  // sides with two colours and 12 with three come out even, so no two equal neighbours meet where
  // the circle closes.
  const disc = (outline: Point[], colours: string[]) =>
    outline
      .map((corner, i) =>
        facet(
          [[0, 0], corner, outline[(i + 1) % outline.length]],
          colours[i % colours.length],
          0.6,
        ),
      )
      .join('');
  // Painted from the back to the front: the jagged rim, the smaller face over its middle, then the
  // star.
  return (
    disc(corners(24, 58, 0.84), rim) +
    disc(corners(12, 40), face) +
    facet(corners(10, 29, 0.48), star)
  );
}

const download = () =>
  `<path d="M48 14V60M28 42L48 62L68 42M18 66V82H78V66" fill="none" stroke="${NAVY}" ` +
  'stroke-width="9" stroke-linecap="round" stroke-linejoin="round"/>';

export async function drawNewRank(): Promise<void> {
  // The smaller star lies on the larger one, which stays visible around it as a border in another
  // group's colours.
  const star = place(210, 224, 1, ridged(206, 0.56, 7) + ridged(164, 0.58, 5));
  saveAsset(
    'img/account/star.png',
    await render(420, 420, star).png({ palette: true, quality: 95, effort: 10 }).toBuffer(),
  );
  saveAsset(
    'img/account/levelup_bg.jpg',
    await render(WIDTH, HEIGHT, party()).jpeg({ quality: 84, mozjpeg: true }).toBuffer(),
  );
  // The fade is added last so that it covers rays and confetti too. It starts at 45 percent of the
  // height, pixel 324, and is fully black at the bottom edge.
  saveAsset(
    'img/account/levelup_bg_big.jpg',
    await render(WIDTH, HEIGHT, party() + nightfall())
      .jpeg({ quality: 84, mozjpeg: true })
      .toBuffer(),
  );

  const sign = async (name: string, side: number, content: string) =>
    saveAsset(
      `img/account/${name}.png`,
      await render(side, side, content).png({ effort: 10 }).toBuffer(),
    );
  const gold = rosette(['#F58500', '#FF9310'], ['#FFD23C', '#FFBC21', '#FFE27A'], '#F58500');
  await sign('rosette_gold', 120, place(60, 60, 1, gold));
  // With a single colour for rim and face the facets merge into one flat disc, and only the white
  // star stands out.
  await sign('rosette', 120, place(60, 60, 1, rosette(['#FFA000'], ['#FFA000'], '#ffffff')));
  await sign('download', 96, download());
}

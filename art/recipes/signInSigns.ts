/*
 * Draws the small pictures of the sign-in buttons and a ring of triangles for loading, and saves
 * them as PNG files in img/signin. The table `signs` holds finished SVG by file name, made by
 * `pen` for lines and `arc` for coloured ring parts. `drawSignInSigns` saves its entries at 64 and
 * then the loader at 128.
 */
import { brandColours, brandTurns } from '../brand/brandHeart';
import type { Point } from '../brand/heart';
import { saveAsset } from '../tools/files';
import { facet, render } from '../tools/svg';

const INK = '#282623';
const pen = (path: string, width = 5.4) =>
  `<path d="${path}" fill="none" stroke="${INK}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"/>`;

/** A part of a ring around 32,32 between two angles, clockwise from the right. */
function arc(from: number, to: number, colour: string): string {
  const at = (turn: number, radius: number) => {
    const angle = (turn * Math.PI) / 180;
    return `${(32 + radius * Math.cos(angle)).toFixed(2)} ${(32 + radius * Math.sin(angle)).toFixed(2)}`;
  };
  // The path follows the outer edge clockwise, steps in to radius 17.6 and returns the other way.
  // Its large-arc flag is 0, so a part must span less than 180 degrees. Neighbouring parts of the
  // `google` sign overlap by one degree to hide the seams, and 318 to 359 stays open.
  return (
    `<path d="M${at(from, 29)}A29 29 0 0 1 ${at(to, 29)}L${at(to, 17.6)}` +
    `A17.6 17.6 0 0 0 ${at(from, 17.6)}z" fill="${colour}"/>`
  );
}

/** The signs on the left of the wide sign-in buttons, for an area of 64. */
const signs = {
  email: pen(
    'M10 14H54A5 5 0 0 1 59 19V45A5 5 0 0 1 54 50H10A5 5 0 0 1 5 45V19A5 5 0 0 1 10 14zM7 18L32 37L57 18',
  ),
  external: pen(
    'M35 8H56V29M55 9L30 34M25 13H12A5 5 0 0 0 7 18V52A5 5 0 0 0 12 57H46A5 5 0 0 0 51 52V39',
  ),
  eye: pen('M4 32Q32 -6 60 32Q32 70 4 32z') + `<circle cx="32" cy="32" r="9.5" fill="${INK}"/>`,
  apple:
    `<path fill="${INK}" d="M32 19C36 19 38 15.6 44 15.6C48.6 15.6 52.4 18 54.6 21.4C46 26.6 47.4 38.6 56.4 42` +
    'C54 49.4 48.6 60 42.2 60C38.2 60 37 57.6 32.4 57.6C27.8 57.6 26.4 60 22.6 60C15.6 60 7.6 46.6 7.6 34.4' +
    'C7.6 22.6 15 15.8 22 15.8C26.6 15.8 29.4 19 32 19zM31.6 13.8C31 7.8 36.6 2.2 42.8 2C43.4 8.4 37.6 13.8 31.6 13.8z"/>',
  google:
    arc(208, 318, '#EA4335') +
    arc(152, 209, '#FBBC05') +
    arc(50, 153, '#34A853') +
    arc(-1, 51, '#4285F4') +
    '<path d="M32 26.4H60.4Q61 29 61 32V37.6H32z" fill="#4285F4"/>',
};

/** Triangles in a ring, in the order of the colour wheel. The last ones are small. */
function loader(): string {
  // Turn and colour are paired before sorting, because they belong together by index. `map` makes
  // a new array, so `brandTurns` keeps its order.
  const wheel = brandTurns
    .map((turn, i) => ({ turn, colour: brandColours[i] }))
    .sort((a, b) => a.turn - b.turn);
  const count = 12;
  return Array.from({ length: count }, (_, i) => {
    const turn = (i / count) * 2 * Math.PI;
    // The size grows with `i`, from 4.5 for the triangle at the right to about 15 for the last,
    // clockwise. Even that one stays within 46 + 15 = 61 of the middle, inside the page's 64.
    const size = 4.5 + (11.5 * i) / count;
    const [x, y] = [64 + 46 * Math.cos(turn), 64 + 46 * Math.sin(turn)];
    const shape = [0, 1, 2].map((corner): Point => {
      const way = turn + Math.PI / 2 + (corner * 2 * Math.PI) / 3;
      return [x + size * Math.cos(way), y + size * Math.sin(way)];
    });
    // Takes every second colour, up to index 22, so `brandTurns` needs at least 23 entries.
    return facet(shape, wheel[i * 2].colour, 3);
  }).join('');
}

export async function drawSignInSigns(): Promise<void> {
  const save = async (name: string, size: number, content: string) =>
    saveAsset(
      `img/signin/${name}.png`,
      await render(size, size, content).png({ effort: 10 }).toBuffer(),
    );
  for (const [name, content] of Object.entries(signs)) await save(name, 64, content);
  await save('loader', 128, loader());
}

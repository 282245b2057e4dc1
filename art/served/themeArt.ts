import type { Point } from '../brand/heart';
import { tinted } from '../brand/palette';
import { background } from '../recipes/backgrounds';
import { corners } from '../solids/bodies';
import { mix } from '../tools/colour';
import { drawing } from '../tools/drawing';
import { mesh, middleOf } from '../tools/mesh';
import { chanceOf } from '../tools/random';
import { facet, place } from '../tools/svg';

const PAGE = [1080, 2340] as const;

export const groupBackground = (group: number, pixels: number) =>
  drawing(PAGE, pixels, background(group, false));

interface Theme {
  theme: string;
  colors: readonly [top: string, bottom: string];
  /** The colour of small stars, if the theme has some. */
  sparks?: string;
}

type Size = readonly [width: number, height: number];

/** Triangles from the theme's first colour at the top to its second, with its stars. */
function wall({ theme, colors, sparks }: Theme, [width, height]: Size): string {
  const chance = chanceOf(`theme ${theme}`);
  const facets = mesh(width, height, width / 4, chance).map((shape) => {
    const down = Math.min(1, Math.max(0, middleOf(shape)[1] / height));
    return facet(shape, tinted(mix(...colors, down), (chance() - 0.5) * 0.16));
  });
  const stars = Array.from({ length: sparks ? Math.round((45 * height) / width) : 0 }, () => {
    const star = facet(corners(8, (width / 160) * (1 + 3 * chance() ** 3), 0.3), sparks!, 0.5);
    return place(chance() * width, chance() * height, 1, star);
  });
  return facets.join('') + stars.join('');
}

/** The background of a whole profile page, quiet enough to read on it. */
export const themeBackground = (theme: Theme, pixels: number) =>
  drawing(PAGE, pixels, wall(theme, PAGE));

const SPIKES = 30;
const SQUARE = [450, 450] as const;

/** A wreath of triangles. The avatar shows through the middle two thirds. */
function wreath({ theme, colors, sparks }: Theme): string {
  const chance = chanceOf(`frame ${theme}`);
  const at = (turn: number, radius: number): Point => {
    const angle = (turn / SPIKES) * 2 * Math.PI;
    return [225 + radius * Math.sin(angle), 225 - radius * Math.cos(angle)];
  };
  const spikes = Array.from({ length: SPIKES }, (_, turn) => {
    const colour = tinted(mix(...colors, chance()), (chance() - 0.3) * 0.3);
    const tip = at(turn + 0.2 + chance() * 0.6, 180 + chance() * 36);
    const spike = [at(turn - 0.15, 151), at(turn + 1.15, 151), tip];
    const foot = [at(turn, 146), at(turn + 1, 146), at(turn + 0.5, 175)];
    // The white edge separates the frame from the theme's own background.
    return [facet(spike, '#ffffff', 9), facet(foot, tinted(colour, -0.12)) + facet(spike, colour)];
  });
  const stars = Array.from({ length: sparks ? SPIKES / 3 : 0 }, (_, index) => {
    const star = facet(corners(8, 13 + 9 * chance(), 0.32), sparks!, 0.5);
    return place(...at(3 * index + chance(), 172 + chance() * 22), 1, star);
  });
  return (
    spikes.map(([edge]) => edge).join('') + spikes.map(([, face]) => face).join('') + stars.join('')
  );
}

export const themeFrame = (theme: Theme) => drawing(SQUARE, 450, wreath(theme));

/** A small picture of the whole theme: its frame on a pale disc, and its background. */
export function themeThumbnail(theme: Theme, pixels: number): string {
  const halo = '<circle cx="225" cy="225" r="196" fill="#ffffff" opacity="0.5"/>';
  return drawing(SQUARE, pixels, wall(theme, SQUARE) + halo + place(36, 36, 0.84, wreath(theme)));
}

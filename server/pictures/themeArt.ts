import { drawing } from './drawing';
import { blend, chanceOf, polygon, shade, wall, type Point } from './facets';

/** Lightest and darkest shade of each viewer group's heart. */
const GROUPS: (readonly [string, string])[] = [
  ['#a4ff73', '#2DD635'],
  ['#64efc0', '#0ecc9d'],
  ['#54caf3', '#1197dc'],
  ['#ba5cf2', '#8a29c4'],
  ['#fe53c5', '#e516a0'],
  ['#ff684a', '#e6300d'],
  ['#ffbc21', '#f58500'],
];

/** A wall of triangles behind a whole profile page, calm enough to read on. */
const background = (name: string, colors: readonly [string, string], pixels: number) =>
  drawing([1080, 2340], pixels, wall(1080, 2340, 270, colors, chanceOf(name)));

export const groupBackground = (group: number, pixels: number) =>
  background(`group ${group}`, GROUPS[group - 1]!, pixels);

interface Theme {
  theme: string;
  colors: readonly [string, string];
}

export const themeBackground = ({ theme, colors }: Theme, pixels: number) =>
  background(`theme ${theme}`, colors, pixels);

const SPIKES = 30;

/** A wreath of triangles. Its opening is the middle two thirds, where the avatar shows. */
export function themeFrame({ theme, colors }: Theme): string {
  const chance = chanceOf(`frame ${theme}`);
  const at = (turn: number, radius: number): Point => {
    const angle = (turn / SPIKES) * 2 * Math.PI;
    return [0.5 + radius * Math.sin(angle), 0.5 - radius * Math.cos(angle)];
  };
  const spikes = Array.from({ length: SPIKES }, (_, turn) => {
    const color = shade(blend(...colors, chance()), (chance() - 0.3) * 0.3);
    const tip = at(turn + 0.2 + chance() * 0.6, 0.4 + chance() * 0.08);
    return (
      polygon([at(turn, 0.325), at(turn + 1, 0.325), at(turn + 0.5, 0.39)], shade(color, -0.12)) +
      polygon([at(turn - 0.15, 0.335), at(turn + 1.15, 0.335), tip], color)
    );
  });
  return drawing([1, 1], 450, spikes.join(''));
}

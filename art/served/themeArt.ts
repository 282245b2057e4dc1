import type { Point } from '../brand/heart';
import { tinted } from '../brand/palette';
import { background } from '../recipes/backgrounds';
import { mix } from '../tools/colour';
import { drawing } from '../tools/drawing';
import { mesh, middleOf } from '../tools/mesh';
import { chanceOf } from '../tools/random';
import { facet } from '../tools/svg';

const PAGE = [1080, 2340] as const;

export const groupBackground = (group: number, pixels: number) =>
  drawing(PAGE, pixels, background(group, false));

interface Theme {
  theme: string;
  colors: readonly [top: string, bottom: string];
}

/** A wall of triangles behind a whole profile page, calm enough to read on. */
export function themeBackground({ theme, colors }: Theme, pixels: number): string {
  const chance = chanceOf(`theme ${theme}`);
  const facets = mesh(...PAGE, 270, chance).map((corners) => {
    const down = Math.min(1, Math.max(0, middleOf(corners)[1] / PAGE[1]));
    return facet(corners, tinted(mix(...colors, down), (chance() - 0.5) * 0.16));
  });
  return drawing(PAGE, pixels, facets.join(''));
}

const SPIKES = 30;

/** A wreath of triangles. Its opening is the middle two thirds, where the avatar shows. */
export function themeFrame({ theme, colors }: Theme): string {
  const chance = chanceOf(`frame ${theme}`);
  const at = (turn: number, radius: number): Point => {
    const angle = (turn / SPIKES) * 2 * Math.PI;
    return [225 + radius * Math.sin(angle), 225 - radius * Math.cos(angle)];
  };
  const spikes = Array.from({ length: SPIKES }, (_, turn) => {
    const colour = tinted(mix(...colors, chance()), (chance() - 0.3) * 0.3);
    const tip = at(turn + 0.2 + chance() * 0.6, 180 + chance() * 36);
    return (
      facet([at(turn, 146), at(turn + 1, 146), at(turn + 0.5, 175)], tinted(colour, -0.12)) +
      facet([at(turn - 0.15, 151), at(turn + 1.15, 151), tip], colour)
    );
  });
  return drawing([450, 450], 450, spikes.join(''));
}

import type { Point } from '../brand/heart';
import { groups } from '../brand/palette';
import { corners } from '../solids/bodies';
import { mix } from '../tools/colour';
import { facet, place } from '../tools/svg';

/**
 * A round picture with a white edge, on triangles in a group's colours. The middle of `content` is
 * at 0,0.
 */
export function medal(
  x: number,
  y: number,
  radius: number,
  group: number,
  content: string,
): string {
  const id = `medal${Math.round(x)}-${Math.round(y)}`;
  const { shades } = groups[group];
  const slices = corners(9, 1.3 * radius).map((corner, i, all) => {
    const shape: Point[] = [[0, 0], corner, all[(i + 1) % all.length]];
    return facet(shape, mix(shades[i % 4], '#ffffff', 0.35), 1);
  });
  return place(
    x,
    y,
    1,
    `<clipPath id="${id}"><circle r="${radius}"/></clipPath><circle r="${radius * 1.1}" fill="#ffffff"/>` +
      `<g clip-path="url(#${id})">${slices.join('')}${content}</g>`,
  );
}

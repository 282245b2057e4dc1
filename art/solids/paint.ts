import type { Point } from '../brand/heart';
import { groups, NAVY } from '../brand/palette';
import { mix } from '../tools/colour';
import { facet } from '../tools/svg';
import { type Body, plate, slab } from './bodies';
import { at, cross, dot, middle, minus, type Pose, posed, unit, type Vec } from './pose';

/**
 * The colours of a thing from its dark to its bright side. With only one colour it has no shading.
 */
export type Paint = string[];

const LIGHT = unit([-0.42, -0.72, 0.62]);

export const paintOf = (colour: string, deep = 0.5, bright = 0.5): Paint => [
  mix(colour, NAVY, deep),
  mix(colour, NAVY, deep * 0.45),
  colour,
  mix(colour, '#ffffff', bright * 0.4),
  mix(colour, '#ffffff', bright),
];

export const groupPaint = (group: number): Paint => {
  const { shades } = groups[group];
  return [mix(shades[0], NAVY, 0.42), ...shades, mix(shades[3], '#ffffff', 0.4)];
};

/** White with a little of the group's colour, so that it is visible on a white page too. */
export const paleOf = (group: number): Paint => {
  const { shades } = groups[group];
  return [0.62, 0.42, 0.27, 0.15, 0.06].map((part) =>
    mix('#ffffff', mix(shades[0], NAVY, 0.35), part),
  );
};

export const WHITE = ['#8f93bd', '#bfc3df', '#dfe2f1', '#f3f4fb', '#ffffff'];
export const DARK = paintOf('#232a5c', 0.7, 0.35);

const colourAt = (paint: Paint, light: number) => {
  if (paint.length === 1) return paint[0];
  const place = Math.min(0.999, Math.max(0, light)) * (paint.length - 1);
  return mix(paint[Math.floor(place)], paint[Math.floor(place) + 1], place % 1);
};

/**
 * Draws the faces of a body that face the viewer. The colour of each depends on its angle to the
 * light.
 */
export function draw(body: Body, paint: Paint, pose: Pose = (point) => point): string {
  const faces = body.map((face) => face.map(pose));
  const inside = middle(faces.flat());
  return faces
    .map((face) => {
      const flat = unit(cross(minus(face[1], face[0]), minus(face[2], face[0])));
      const outwards = dot(flat, minus(middle(face), inside)) < 0 ? -1 : 1;
      return { face, normal: flat.map((value) => value * outwards) as Vec };
    })
    .filter(({ normal }) => normal[2] > 0.001)
    .sort((a, b) => middle(a.face)[2] - middle(b.face)[2])
    .map(({ face, normal }) =>
      facet(
        face.map(([x, y]): Point => [x, y]),
        colourAt(paint, 0.46 + 0.52 * dot(normal, LIGHT)),
        0.5,
      ),
    )
    .join('');
}

/** A flat drawing on a surface with this pose. */
export function laid(pose: Pose, content: string): string {
  const start = pose([0, 0, 0]);
  const [right, down] = [minus(pose([1, 0, 0]), start), minus(pose([0, 1, 0]), start)];
  const numbers = [right[0], right[1], down[0], down[1], start[0], start[1]];
  return `<g transform="matrix(${numbers.map((n) => n.toFixed(4)).join(' ')})">${content}</g>`;
}

/** A box whose front has triangles in a group's shades. */
export function block(
  width: number,
  height: number,
  depth: number,
  group: number,
  pose: Pose,
): string {
  const { shades } = groups[group];
  const outline = plate(width, height, Math.min(width, height) * 0.04);
  const heart: Point = [width * 0.11, height * -0.13];
  const front = outline.map((corner, i) =>
    facet([heart, corner, outline[(i + 1) % outline.length]], shades[Math.floor(i / 2)], 1),
  );
  return (
    draw(slab(outline, depth), groupPaint(group), pose) +
    laid(posed(at(0, 0, depth / 2), pose), front.join(''))
  );
}

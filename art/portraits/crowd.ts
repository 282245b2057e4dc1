/*
 * Draws a dark row of people along the lower edge as flat SVG shapes, from left to right, with
 * later ones over earlier ones. Everything random comes from chance, and time only adds the jump.
 */
import type { Point } from '../brand/heart';
import { NAVY } from '../brand/palette';
import { bounceAt } from '../people/poses';
import { mix } from '../tools/colour';
import type { Chance } from '../tools/random';
import { facet } from '../tools/svg';

/**
 * SVG's y runs downwards, so the cosine is subtracted and angle 0 points up.
 */
const around = (x: number, y: number, radius: number, corners: number): Point[] =>
  Array.from({ length: corners }, (_, corner) => {
    const angle = (corner / corners) * 2 * Math.PI + 0.3;
    return [x + radius * 0.86 * Math.sin(angle), y - radius * Math.cos(angle)];
  });

/** The heads and hands of those who are closest to the stage. */
export function crowd(width: number, height: number, chance: Chance, time?: number): string {
  const people: string[] = [];
  // People stand 26 to 42 apart, from just outside the left edge to beyond the right one.
  for (let x = -10; x < width + 20; x += 26 + chance() * 16) {
    const colour = mix('#080A24', NAVY, chance());
    const put = (points: Point[]) => people.push(facet(points, colour, 1));
    // chance is drawn even without a time, so still and moving pictures use up the same numbers.
    const jump = 7 * bounceAt(time, chance() * 0.4);
    const top = height - 24 - chance() * 20 - jump;
    put(around(x, top, 15 + chance() * 5, 7));
    put([
      [x - 8, top],
      [x + 8, top],
      [x + 30, height + 9],
      [x - 30, height + 9],
    ]);
    if (chance() < 0.42) {
      const hand: Point = [x + 20 + (chance() - 0.5) * 26, top - 34 - chance() * 26];
      put([
        [x + 14, height],
        [x + 27, height],
        [hand[0] + 4, hand[1]],
        [hand[0] - 4, hand[1]],
      ]);
      put(around(hand[0], hand[1] - 5, 9, 5));
    }
  }
  return people.join('');
}

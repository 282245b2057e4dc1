import { Easing, interpolateColor } from 'react-native-reanimated';

import { heartTriangles } from '@/assets/heartTriangles';
import { shuffled } from '@/core/values/collections';
import { rgbaToHex, hexToRgb } from '@/core/values/colours';
import type { Shades } from './mixedShades';

/** From 0 for black to 100 for white. */
function brightness(color: string): number {
  const { r, g, b } = hexToRgb(color) ?? { r: 0, g: 0, b: 0 };
  return Math.round((100 * (r + g + b)) / (3 * 255));
}

/** The difference in brightness between two colours, from 0 to 100. */
export const color_meter = (one: string, other: string): number =>
  Math.abs(brightness(one) - brightness(other));

const LEAD = 200;
const DURATION = 500;
const AT_ONCE = 10;
const PASSES = 30;
const bounce = Easing.bounce;

/** The colour of a triangle while `value` goes from 1 to 0. */
const glare = (value: number, target: string) =>
  rgbaToHex(interpolateColor(value, [0, 0.4, 0.7, 1], [target, 'white', target, 'white']));

interface Canvas {
  /** Sets the colour of one triangle of the heart. */
  paint(triangle: number, color: string): void;
  /** Draws the triangles in the colours that `paint` has set. */
  show(): void;
  /** Called when a triangle has its final colour, which is `shades[shade]`. */
  settle(shade: number, color: string): void;
}

/**
 * Lets the triangles flash white and take new colours, a few at a time in random order. Returns a
 * function that stops the animation.
 */
export function flash(shades: Shades, delay: number, canvas: Canvas): () => void {
  let unsettled = heartTriangles.map((_, index) => index);
  let passes = 0;
  let begin = 0;
  let frame = 0;

  function pass(now: number) {
    begin ||= now;
    passes += 1;
    // The value falls from 1 to 0 and bounces there, like a ball.
    const value = 1 - bounce(Math.min((now - begin) / DURATION, 1));
    // There are at most `PASSES` passes, so the last one gives all remaining triangles their new
    // colours.
    const isLast = passes === PASSES;
    const chosen = isLast ? unsettled : shuffled(unsettled).slice(0, AT_ONCE);
    for (const index of chosen) {
      const { shade } = heartTriangles[index];
      const target = shades[shade];
      const color = glare(value, target);
      const isSettled = isLast || color_meter(color, target) < 5;
      canvas.paint(index, isSettled ? target : color);
      if (!isSettled) continue;
      canvas.settle(shade, target);
      unsettled = unsettled.filter((other) => other !== index);
    }
    canvas.show();
    if (unsettled.length > 0) frame = requestAnimationFrame(pass);
  }

  const timer = setTimeout(() => {
    frame = requestAnimationFrame(pass);
  }, delay + LEAD);
  return () => {
    clearTimeout(timer);
    cancelAnimationFrame(frame);
  };
}

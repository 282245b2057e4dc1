import type { Turning } from '@/device/sensors/gyroscope.types';

/** The shine's picture is four badges wide; its places are those of its upper left corner. */
export const SHINE = 240;
export const AT_REST = -180;

const held = (value: number, highest: number) => Math.max(-160, Math.min(highest, value));
const shift = (sum: number) => (-sum / 20) * SHINE;

/** From the sums of the readings. Turning about the upright axis moves the shine sideways. */
export const shineAt = (sum: Turning) => ({
  x: held(-120 + shift(sum.y), -5),
  y: held(-120 + shift(sum.x), -10),
});

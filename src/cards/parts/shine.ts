import type { Turning } from '@/device/sensors/gyroscope.types';

/**
 * The width and height of the shine, a picture that moves over a card's badge. The badge itself is
 * 60 wide (`BADGE`).
 */
export const SHINE = 240;
/** Both `x` and `y` of the shine's upper left corner, until the shine moves. */
export const AT_REST = -180;

const held = (value: number, highest: number) => Math.max(-160, Math.min(highest, value));
const shift = (sum: number) => (-sum / 20) * SHINE;

/**
 * The position of the shine's upper left corner. `sum` adds up the sensor's readings, and so says
 * how far the phone has turned. Turning the phone left or right moves the shine sideways.
 */
export const shineAt = (sum: Turning) => ({
  x: held(-120 + shift(sum.y), -5),
  y: held(-120 + shift(sum.x), -10),
});

import { hexToRgb } from '@/core/values/colours';

/** From 0, black, to 100, white. */
function brightness(color: string): number {
  const { r, g, b } = hexToRgb(color)!;
  return Math.round((100 * (r + g + b)) / (3 * 255));
}

/** How far apart two colours are in brightness, from 0 to 100. */
export const color_meter = (one: string, other: string): number =>
  Math.abs(brightness(one) - brightness(other));

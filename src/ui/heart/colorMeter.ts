const channels = (color: string) =>
  [0, 2, 4].map((at) => parseInt(color.replace('#', '').slice(at, at + 2), 16));

/** From 0, black, to 100, white. */
const brightness = (color: string) =>
  Math.round(channels(color).reduce((sum, channel) => sum + (channel / 255) * 100, 0) / 3);

/** How far apart two colours are in brightness, from 0 to 100. */
export const color_meter = (one: string, other: string): number =>
  Math.abs(brightness(one) - brightness(other));

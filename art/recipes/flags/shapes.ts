/** Flags are drawn on a square of 60 x 60, of which a round badge shows the middle. */
export const SIDE = 60;
const MIDDLE = SIDE / 2;

export const area = (x: number, y: number, width: number, height: number, colour: string) =>
  `<path d="M${x} ${y}h${width}v${height}h${-width}z" fill="${colour}"/>`;

export const ground = (colour: string) => area(0, 0, SIDE, SIDE, colour);

export const path = (d: string, colour: string, [x, y] = [0, 0], scale = 1) =>
  `<path transform="translate(${x} ${y}) scale(${scale})" d="${d}" fill="${colour}"/>`;

export const disc = (x: number, y: number, radius: number, colour: string) =>
  `<circle cx="${x}" cy="${y}" r="${radius}" fill="${colour}"/>`;

const bands = (colours: string[], band: (from: number, size: number, colour: string) => string) =>
  colours
    .map((colour, index) => band((index * SIDE) / colours.length, SIDE / colours.length, colour))
    .join('');

/** Stripes from top to bottom, or from the pole outwards. */
export const rows = (...colours: string[]) =>
  bands(colours, (from, size, colour) => area(0, from, SIDE, size, colour));
export const columns = (...colours: string[]) =>
  bands(colours, (from, size, colour) => area(from, 0, size, SIDE, colour));

/** A cross over the whole flag. On Nordic flags it is closer to the pole. */
export const cross = (width: number, colour: string, x = MIDDLE) =>
  area(x - width / 2, 0, width, SIDE, colour) + area(0, MIDDLE - width / 2, SIDE, width, colour);

export const NORTHERN = 24;

/** A cross with arms of the same length. */
export const plus = (x: number, y: number, reach: number, width: number, colour: string) =>
  area(x - reach, y - width / 2, 2 * reach, width, colour) +
  area(x - width / 2, y - reach, width, 2 * reach, colour);

export function star(
  x: number,
  y: number,
  radius: number,
  colour: string,
  { points = 5, inner = 0.382, turn = 0 } = {},
): string {
  const corners = Array.from({ length: 2 * points }, (_, index) => {
    const reach = index % 2 ? radius * inner : radius;
    const angle = (index * Math.PI) / points + (turn * Math.PI) / 180;
    return `${(x + reach * Math.sin(angle)).toFixed(2)},${(y - reach * Math.cos(angle)).toFixed(2)}`;
  });
  return `<polygon points="${corners.join(' ')}" fill="${colour}"/>`;
}

/** A shield 20 wide and 24 high around its middle. */
export const SHIELD = 'M-10-12h20v12c0 7-5 10.5-10 12.500c-5-2-10-5.5-10-12.500z';

/** The right half of an eagle with two heads, 20 wide and 21 high; the left one mirrors it. */
const EAGLE_HALF =
  'M0-4.200L1.3-7 2.4-9.6 4.6-9.8 7.4-7.9 4.8-7.3 4.3-5 5.6-4.2 7.2-6.6 9.8-6.2 10-3.2 8.4-2.8 9.8-.4 7.9-.1 9 2.4 6.9 2.3 7.3 4.7 4.9 3.7 3 4.4 5.2 6.6 4.7 8 2.4 6.8 3 9.2 1.3 8.8 0 10.800z';
export const eagle = (x: number, y: number, scale: number, colour: string) =>
  [1, -1]
    .map(
      (side) =>
        `<path transform="translate(${x} ${y}) scale(${side * scale} ${scale})" d="${EAGLE_HALF}" fill="${colour}" stroke="${colour}" stroke-width=".3"/>`,
    )
    .join('');

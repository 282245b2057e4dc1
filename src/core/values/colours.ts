export interface Rgb {
  r: number;
  g: number;
  b: number;
}

/**
 * Reads a colour of three, six or eight hex digits. The last two of eight are the opacity, and are
 * left out.
 */
export function hexToRgb(text: string): Rgb | null {
  const digits = /^#?([\da-f]{3}|[\da-f]{6}|[\da-f]{8})$/i.exec(text)?.[1];
  if (!digits) return null;
  const pairs =
    digits.length === 3 ? [...digits].map((digit) => digit + digit) : digits.match(/../g);
  const [r, g, b] = (pairs ?? []).map((pair) => parseInt(pair, 16));
  return { r, g, b };
}

/** Turns "rgba(10, 200, 3, 0.5)" into "#0ac803". */
export const rgbaToHex = (text: string): string => {
  const parts = text.slice(text.indexOf('(') + 1).split(',');
  return `#${parts
    .slice(0, 3)
    .map((part) => parseInt(part, 10).toString(16).padStart(2, '0'))
    .join('')}`;
};

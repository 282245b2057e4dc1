/**
 * Converts hex colours to the OKLab space and back, so that mixing and weakening follow what the
 * eye sees. The way in is hex, linear light, then Lab; `write` makes the way back to hex. `mix`
 * works on Lab values directly, while `toneOf` and `colourOf` use lightness, chroma and hue.
 */
type Triple = [number, number, number];

const toLinear = (value: number) =>
  value <= 0.04045 ? value / 12.92 : ((value + 0.055) / 1.055) ** 2.4;
export const fromLinear = (value: number) =>
  value <= 0.0031308 ? value * 12.92 : 1.055 * value ** (1 / 2.4) - 0.055;
/**
 * Needs six digits after the `#`; a short form such as `#fff` would give NaN for blue.
 */
export const linear = (hex: string): Triple => {
  const [r, g, b] = [1, 3, 5].map((at) => toLinear(parseInt(hex.slice(at, at + 2), 16) / 255));
  return [r, g, b];
};

/** A colour as people see it: lightness from 0 to 1, strength, and hue in turns. */
export interface Tone {
  light: number;
  chroma: number;
  hue: number;
}

const toLab = (hex: string): Triple => {
  const [r, g, b] = linear(hex);
  const l = Math.cbrt(0.4122214708 * r + 0.5363325363 * g + 0.0514459929 * b);
  const m = Math.cbrt(0.2119034982 * r + 0.6806995451 * g + 0.1073969566 * b);
  const s = Math.cbrt(0.0883024619 * r + 0.2817188376 * g + 0.6299787005 * b);
  return [
    0.2104542553 * l + 0.793617785 * m - 0.0040720468 * s,
    1.9779984951 * l - 2.428592205 * m + 0.4505937099 * s,
    0.0259040371 * l + 0.7827717662 * m - 0.808675766 * s,
  ];
};

/**
 * The inverse of `toLab`: cubes undo the cube roots. Results may lie outside 0 to 1.
 */
const labToLinear = ([light, a, b]: Triple): Triple => {
  const l = (light + 0.3963377774 * a + 0.2158037573 * b) ** 3;
  const m = (light - 0.1055613458 * a - 0.0638541728 * b) ** 3;
  const s = (light - 0.0894841775 * a - 1.291485548 * b) ** 3;
  return [
    4.0767416621 * l - 3.3077115913 * m + 0.2309699292 * s,
    -1.2684380046 * l + 2.6097574011 * m - 0.3413193965 * s,
    -0.0041960863 * l - 0.7034186147 * m + 1.707614701 * s,
  ];
};

/**
 * Clamps what a screen can't show, and pads so that 5 becomes `05`.
 */
const write = (rgb: Triple) =>
  '#' +
  rgb
    .map((value) => Math.round(255 * fromLinear(Math.min(1, Math.max(0, value)))))
    .map((value) => value.toString(16).padStart(2, '0'))
    .join('');

/**
 * A `part` of 0 gives `from`, 1 gives `to`.
 */
export const mix = (from: string, to: string, part: number): string => {
  const [a, b] = [toLab(from), toLab(to)];
  return write(labToLinear(a.map((value, i) => value + (b[i] - value) * part) as Triple));
};

export const toneOf = (hex: string): Tone => {
  const [light, a, b] = toLab(hex);
  return { light, chroma: Math.hypot(a, b), hue: Math.atan2(b, a) / (2 * Math.PI) };
};

/**
 * The nearest colour that a screen can show. It may become less strong, but not lighter or darker.
 */
export const colourOf = ({ light, chroma, hue }: Tone): string => {
  const at = (strength: number) =>
    labToLinear([
      light,
      strength * Math.cos(hue * 2 * Math.PI),
      strength * Math.sin(hue * 2 * Math.PI),
    ]);
  // The small tolerance lets rounding errors pass at the edges of the range.
  const fits = (strength: number) => at(strength).every((v) => v > -0.0005 && v < 1.0005);
  let [low, high] = fits(chroma) ? [chroma, chroma] : [0, chroma];
  // Halves the gap between a strength that fits and one that doesn't. From a chroma of 0.3 it
  // takes ten passes to get below 0.0005.
  for (let pass = 0; pass < 20 && high - low > 0.0005; pass++) {
    const middle = (low + high) / 2;
    if (fits(middle)) low = middle;
    else high = middle;
  }
  return write(at(low));
};

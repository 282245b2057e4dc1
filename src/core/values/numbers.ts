/** A random whole number between two others, both included. */
export const rnd = (from: number, to: number): number =>
  from + Math.floor(Math.random() * (to - from + 1));

export const range = (start: number, end: number, step = 1): number[] =>
  Array.from(
    { length: Math.max(0, Math.floor((end - start) / step) + 1) },
    (_, at) => start + at * step,
  );

/**
 * The last binary digits of a number, the least significant first.
 * @public A helper for any feature.
 */
export const h2b = (value: number, width: number): string[] =>
  Array.from({ length: width }, (_, bit) => String(Math.floor(value / 2 ** bit) % 2));

/** 1234567 as "1 234 567". Empty for `undefined` and for a negative whole number. */
export const bigNumber = (value: unknown): string =>
  Number(value) > -1 ? String(value).replace(/\B(?=(\d{3})+(?!\d))/g, ' ') : '';

/** The whole number at the beginning of a value's text; NaN without one. */
export const integer = (value: unknown): number => parseInt(String(value), 10);

/** A colour as an animated `fill` wants it. */
export const paintOf = (color: string): string => color;

/** A colour in the form that an animated `fill` needs. */
export const paintOf = (color: string): string => color;

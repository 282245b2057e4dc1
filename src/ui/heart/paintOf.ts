/**
 * A colour as an animated `fill` needs it. Phones take it as it is, browsers don't
 * (`paintOf.web.ts`).
 */
export const paintOf = (color: string): string => color;

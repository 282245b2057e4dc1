/** The leading digits of a value's text; no number when there are none. */
export const integer = (value: unknown): number => parseInt(String(value), 10);

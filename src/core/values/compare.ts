export const sameJson = (one: unknown, other: unknown): boolean =>
  one === other || JSON.stringify(one) === JSON.stringify(other);

/** Gives the same order on every device and in every language. */
export const byCodeUnits = (one: string, other: string): number =>
  Number(one > other) - Number(one < other);

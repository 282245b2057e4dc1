/** Whether two values give the same JSON text. */
export const sameJson = (one: unknown, other: unknown): boolean =>
  one === other || JSON.stringify(one) === JSON.stringify(other);

/**
 * Sorts texts by their character codes. So the order is the same on every device and in every
 * language.
 */
export const byCodeUnits = (one: string, other: string): number =>
  Number(one > other) - Number(one < other);

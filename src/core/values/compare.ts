/** Whether two values are written alike as JSON: what comes unchanged need redraw nothing. */
export const sameJson = (one: unknown, other: unknown): boolean =>
  one === other || JSON.stringify(one) === JSON.stringify(other);

/** Orders texts by their code units, which is the same on every device and in every language. */
export const byCodeUnits = (one: string, other: string): number =>
  Number(one > other) - Number(one < other);

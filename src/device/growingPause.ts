export interface Pace {
  /** The first pause, in milliseconds. Each further one is twice as long. */
  first?: number;
  longest?: number;
}

/**
 * How long to wait after so many failures in a row. It differs from device to device: a service that
 * is down would never get up if all of them asked at once.
 */
export const growingPause = (
  failures: number,
  { first = 1000, longest = 30_000 }: Pace = {},
): number => Math.min(longest, first * 2 ** (failures - 1)) * (0.75 + Math.random() / 4);

export interface Pace {
  /** The first pause, in milliseconds. Each further one is twice as long. */
  first?: number;
  longest?: number;
  /** Each pause is shortened by a random share. This is the largest share, from 0 to 1. */
  spread?: number;
}

/**
 * The pause after this many failures in a row, in milliseconds. It is partly random: if all devices
 * asked at once, a service that is down would never get up.
 */
export const growingPause = (
  failures: number,
  { first = 1000, longest = 30_000, spread = 1 / 3 }: Pace = {},
): number => Math.min(longest, first * 2 ** (failures - 1)) * (1 - spread * Math.random());

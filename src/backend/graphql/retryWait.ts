const FIRST = 100;

/**
 * How long to wait before the next try, in milliseconds. Longer each time, and different on each
 * phone.
 */
export const retryWait = (failedAttempts: number, longest: number): number =>
  Math.min(longest, FIRST * 2 ** (failedAttempts - 1)) * (0.5 + Math.random() / 2);

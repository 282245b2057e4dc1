const FIRST = 100;

/** Milliseconds before another attempt: longer each time, and not the same on all phones. */
export const retryWait = (failedAttempts: number, longest: number): number =>
  Math.min(longest, FIRST * 2 ** (failedAttempts - 1)) * (0.5 + Math.random() / 2);

/** The time over which to spread calls that all phones would make at once, in milliseconds. */
const SPREAD = 10_000;

/**
 * Calls `ask` at a random moment, so that not all phones ask at once. The returned function cancels
 * the call. If somebody may be waiting for the answer, pass a shorter time.
 */
export function atRandomTime(ask: () => void, within = SPREAD): () => void {
  const timer = setTimeout(ask, Math.random() * within);
  return () => clearTimeout(timer);
}

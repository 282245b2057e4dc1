/** Calls that all phones would make in the same second are spread over so many milliseconds. */
const SPREAD = 10_000;

/**
 * Calls `ask` at a random moment, so that not all phones ask at once. The returned function cancels
 * the call. If somebody may be waiting for the answer, pass a shorter time.
 */
export function atRandomTime(ask: () => void, within = SPREAD): () => void {
  const timer = setTimeout(ask, Math.random() * within);
  return () => clearTimeout(timer);
}

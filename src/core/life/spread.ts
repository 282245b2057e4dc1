/** Over so many milliseconds the phones spread what all of them would ask in the same second. */
const SPREAD = 10_000;

/**
 * Calls `ask` at a moment of this phone's own. The returned function calls it off. Where somebody may
 * be waiting for the answer, name a shorter time.
 */
export function spread(ask: () => void, within = SPREAD): () => void {
  const timer = setTimeout(ask, Math.random() * within);
  return () => clearTimeout(timer);
}

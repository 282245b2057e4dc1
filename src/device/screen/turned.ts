import type { Insets } from './appArea.types';

/**
 * The insets of a phone that is turned on its side. It may be turned either way, so opposite sides
 * get the same inset: the larger one.
 */
export function turned({ top, right, bottom, left }: Insets): Insets {
  const ends = Math.max(left, right);
  const sides = Math.max(top, bottom);
  return { top: ends, right: sides, bottom: ends, left: sides };
}

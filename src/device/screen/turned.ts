import type { Insets } from './room.types';

/** The insets after a turn to the side. It may go either way, so both ends get the larger value. */
export function turned({ top, right, bottom, left }: Insets): Insets {
  const ends = Math.max(left, right);
  const sides = Math.max(top, bottom);
  return { top: ends, right: sides, bottom: ends, left: sides };
}

interface Banners {
  /** The keys of all banners, the most important first. */
  keys: string[];
  /** Those that show now. */
  shown: string[];
  /** Those without a time limit that have shown for a while. They make room for those that wait. */
  seen: string[];
  heights: Partial<Record<string, number>>;
  /** The height for all together. */
  room: number;
}

/**
 * Chooses the banners that show together. One always shows, however high it is. `next` is the first
 * that doesn't show yet, because it must wait or be measured. No later one shows before it.
 */
export function whichFit({ keys, shown, seen, heights, room }: Banners) {
  const turnOf = (key: string) => (seen.includes(key) ? 2 : shown.includes(key) ? 0 : 1);
  const fitting: string[] = [];
  let left = room;
  let next: string | undefined;
  for (const key of [...keys].sort((one, other) => turnOf(one) - turnOf(other))) {
    const height = heights[key];
    const mayShow = next === undefined || shown.includes(key);
    // A banner that isn't measured yet must not drive out those that show.
    const isAlone = !fitting.length && (height !== undefined || shown.every((one) => one === key));
    if (mayShow && (isAlone || Number(height) <= left)) {
      fitting.push(key);
      left -= height ?? Infinity;
    } else next ??= key;
  }
  return { fitting: keys.filter((key) => fitting.includes(key)), next };
}

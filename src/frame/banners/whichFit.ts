interface Banners {
  /** The keys of all banners, the most important first. */
  keys: string[];
  /** The keys of the banners that show now. */
  shown: string[];
  /**
   * The keys of banners without a time limit that have shown for a while. They make room for those
   * that wait.
   */
  seen: string[];
  heights: Partial<Record<string, number>>;
  /** The height that all banners together may have. */
  room: number;
}

/**
 * Chooses the banners that show together (`fitting`). Together they are no higher than `room`, but
 * a single banner may be. `next` is the first banner that must wait, for room or until it is
 * measured. New banners after it wait too, even if they would fit.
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

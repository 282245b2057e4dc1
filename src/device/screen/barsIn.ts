/** The heights of the bars on an iPhone with a notch, for `?notch`. */
const NOTCHED = '47,34';

/**
 * The page can draw a phone's system bars, to show what they cover: `?bars=24,48` gives their
 * heights.
 */
export function barsIn(query: string): { top: number; bottom: number } | null {
  const wanted = new URLSearchParams(query);
  const heights = wanted.get('bars') ?? (wanted.has('notch') ? NOTCHED : null);
  if (heights === null) return null;
  const [top = 0, bottom = 0] = heights.split(',').map((height) => Math.max(0, +height || 0));
  return { top, bottom };
}

/** The bars of an iPhone with a notch. */
const NOTCHED = '47,34';

/** The heights of the upper and the lower bar in a page's query, such as `?bars=24,48`. */
export function barsIn(query: string): { top: number; bottom: number } | null {
  const wanted = new URLSearchParams(query);
  const heights = wanted.get('bars') ?? (wanted.has('notch') ? NOTCHED : null);
  if (heights === null) return null;
  const [top = 0, bottom = 0] = heights.split(',').map((height) => Math.max(0, +height || 0));
  return { top, bottom };
}

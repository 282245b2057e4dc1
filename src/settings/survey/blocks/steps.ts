/** The position of an alternative on the slider, from 0 to 100. */
export const placeOf = (step: number, count: number): number =>
  count > 1 ? Math.round((100 * step) / (count - 1)) : 0;

/**
 * The alternative nearest to a position on the slider. In the middle between two, the lower one.
 */
export const nearestStep = (place: number, count: number): number =>
  Math.max(0, Math.ceil((place * (count - 1)) / 100 - 0.5));

/**
 * The position of the next alternative to the left (`by` is -1) or right (1). At the end of the
 * slider, the position stays the same.
 */
export function placeBeside(place: number, by: 1 | -1, count: number): number {
  const step = nearestStep(place, count);
  const isAhead = by * (placeOf(step, count) - place) > 0;
  return placeOf(Math.max(0, Math.min(count - 1, isAhead ? step : step + by)), count);
}

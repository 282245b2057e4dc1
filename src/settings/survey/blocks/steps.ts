/** Where an alternative sits on the slider's scale of 0 to 100. */
export const placeOf = (step: number, count: number): number =>
  count > 1 ? Math.round((100 * step) / (count - 1)) : 0;

/** The index of the alternative nearest to a place; of two as near, the lower. */
export const nearestStep = (place: number, count: number): number =>
  Math.max(0, Math.ceil((place * (count - 1)) / 100 - 0.5));

/** The next place of an alternative in a direction; at an end, that end. */
export function placeBeside(place: number, by: 1 | -1, count: number): number {
  const step = nearestStep(place, count);
  const isAhead = by * (placeOf(step, count) - place) > 0;
  return placeOf(Math.max(0, Math.min(count - 1, isAhead ? step : step + by)), count);
}

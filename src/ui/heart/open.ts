import { heartTriangles } from '@/assets/heartTriangles';
import type { MorphRow } from './morph';

const STEPS = 8;

/** The heart unfolds from its middle outwards: flat at 0, open at 1. One row a triangle. */
export const open: MorphRow[] = heartTriangles.map(({ rest, folded, step }) => {
  const stops: [number, string][] = [
    [step / STEPS, folded],
    [(step + 1) / STEPS, rest],
  ];
  if (step > 0) stops.unshift([0, folded]);
  if (step < STEPS - 1) stops.push([1, rest]);
  return { inputRange: stops.map(([at]) => at), outputRange: stops.map(([, points]) => points) };
});

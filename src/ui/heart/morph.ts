import { breathedIn, heartTriangles } from '@/assets/heartTriangles';

/** A triangle's way: at each progress in `inputRange` it has the svg points in `outputRange`. */
export interface MorphRow {
  inputRange: number[];
  outputRange: string[];
}

/** Gives the points of a row at any progress. Runs on the UI thread too. */
export function morph({ inputRange, outputRange }: MorphRow): (progress: number) => string {
  const stops = outputRange.map((points) => points.split(/[ ,]/).map(Number));
  return (progress) => {
    'worklet';
    let to = 1;
    while (to < inputRange.length - 1 && progress > inputRange[to]) to += 1;
    const from = to - 1;
    const share = (progress - inputRange[from]) / (inputRange[to] - inputRange[from]);
    let points = '';
    for (let at = 0; at < stops[from].length; at += 1) {
      const number = stops[from][at] + (stops[to][at] - stops[from][at]) * share;
      points += (at === 0 ? '' : at % 2 ? ',' : ' ') + Math.round(number * 100) / 100;
    }
    return points;
  };
}

/** The heart breathes: from rest at 0 to breathed in at 1. One row a triangle. */
export const loop: MorphRow[] = heartTriangles.map(({ rest }) => {
  const moved = rest.split(' ').map((vertex) => breathedIn[vertex] ?? vertex);
  return { inputRange: [0, 1], outputRange: [rest, moved.join(' ')] };
});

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

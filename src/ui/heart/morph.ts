import { breathedIn, heartTriangles } from '@/assets/heartTriangles';

/**
 * How a triangle moves: for each progress value in `inputRange`, its SVG points in `outputRange`.
 */
export interface MorphRow {
  inputRange: number[];
  outputRange: string[];
}

/**
 * Returns a function that gives the triangle's SVG points at any progress, also between two values
 * of `inputRange`.
 */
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

/** How the triangles move when the heart beats: at rest at progress 0, larger at 1. */
export const loop: MorphRow[] = heartTriangles.map(({ rest }) => {
  const moved = rest.split(' ').map((vertex) => breathedIn[vertex] ?? vertex);
  return { inputRange: [0, 1], outputRange: [rest, moved.join(' ')] };
});

const STEPS = 8;

/**
 * How the triangles move when the heart opens, from the middle outwards: flat at progress 0, open
 * at 1.
 */
export const open: MorphRow[] = heartTriangles.map(({ rest, folded, step }) => {
  const stops: [number, string][] = [
    [step / STEPS, folded],
    [(step + 1) / STEPS, rest],
  ];
  if (step > 0) stops.unshift([0, folded]);
  if (step < STEPS - 1) stops.push([1, rest]);
  return { inputRange: stops.map(([at]) => at), outputRange: stops.map(([, points]) => points) };
});

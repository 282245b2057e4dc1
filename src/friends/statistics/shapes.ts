import { interpolate, type SharedValue } from 'react-native-reanimated';

export type Point = [x: number, y: number];

/**
 * How a shape moves. `at` lists progress values; each other list has one value for each of them.
 */
export interface Move {
  /** The point around which the shape turns and grows. */
  pivot: Point;
  at: number[];
  x?: number[];
  y?: number[];
  degrees?: number[];
  scale?: number[];
  opacity?: number[];
}

export interface Shape {
  points: Point[];
  fill: string;
  /** Rounds the corners by this much, which also makes the shape larger. */
  round?: number;
  move?: Move;
}

export interface Scene {
  width: number;
  height: number;
  shapes: Shape[];
}

export interface DrawingProps {
  scene: Scene;
  progress: SharedValue<number>;
}

/** The corners of a shape at a progress value, and its opacity. */
export function posed(points: Point[], move: Move, progress: number) {
  'worklet';
  const now = (values: number[] | undefined, still: number) =>
    values ? interpolate(progress, move.at, values, 'clamp') : still;
  const turn = (now(move.degrees, 0) * Math.PI) / 180;
  const scale = now(move.scale, 1);
  const [cos, sin] = [Math.cos(turn) * scale, Math.sin(turn) * scale];
  const [px, py] = move.pivot;
  const [left, top] = [px + now(move.x, 0), py + now(move.y, 0)];
  const corners = points.map(([x, y]): Point => {
    const [dx, dy] = [x - px, y - py];
    return [left + dx * cos - dy * sin, top + dx * sin + dy * cos];
  });
  return { corners, opacity: now(move.opacity, 1) };
}

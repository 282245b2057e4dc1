import { interpolate, type SharedValue } from 'react-native-reanimated';

export type Point = [x: number, y: number];

/** A shape's poses: each list has one value for each progress in `at`, and glides between them. */
export interface Move {
  /** What the shape turns and grows about. */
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
  /** Rounds the corners by this much, and makes the shape as much larger. */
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

/** Where a shape's corners are at a progress, and how much of it shows. */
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

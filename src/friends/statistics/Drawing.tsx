import { memo } from 'react';
import Animated, { interpolate, useAnimatedProps, type SharedValue } from 'react-native-reanimated';
import { Path, Polygon, Svg } from 'react-native-svg';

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

const AnimatedPath = Animated.createAnimatedComponent(Path);

function posed(points: Point[], move: Move, progress: number) {
  'worklet';
  const now = (values: number[] | undefined, still: number) =>
    values ? interpolate(progress, move.at, values, 'clamp') : still;
  const turn = (now(move.degrees, 0) * Math.PI) / 180;
  const scale = now(move.scale, 1);
  const [cos, sin] = [Math.cos(turn) * scale, Math.sin(turn) * scale];
  const [px, py] = move.pivot;
  const [left, top] = [px + now(move.x, 0), py + now(move.y, 0)];
  const corners = points.map(([x, y]) => {
    const [dx, dy] = [x - px, y - py];
    return `${(left + dx * cos - dy * sin).toFixed(2)},${(top + dx * sin + dy * cos).toFixed(2)}`;
  });
  return { d: `M${corners.join(' ')}z`, opacity: now(move.opacity, 1) };
}

const paintOf = ({ fill, round = 0 }: Shape) =>
  ({ fill, stroke: fill, strokeWidth: round * 2, strokeLinejoin: 'round' }) as const;

function Moving({
  shape,
  move,
  progress,
}: {
  shape: Shape;
  move: Move;
  progress: SharedValue<number>;
}) {
  const { points } = shape;
  const pose = useAnimatedProps(() => posed(points, move, progress.get()));
  return <AnimatedPath {...paintOf(shape)} animatedProps={pose} />;
}

/** Flat shapes that follow one progress. */
export const Drawing = memo(function Drawing({
  scene,
  progress,
}: {
  scene: Scene;
  progress: SharedValue<number>;
}) {
  return (
    <Svg width="100%" height="100%" viewBox={`0 0 ${scene.width} ${scene.height}`}>
      {scene.shapes.map((shape, index) =>
        shape.move ? (
          <Moving key={index} shape={shape} move={shape.move} progress={progress} />
        ) : (
          <Polygon key={index} {...paintOf(shape)} points={shape.points.join(' ')} />
        ),
      )}
    </Svg>
  );
});

/*
 * Draws a scene as SVG. Shapes without a `move` become plain polygons, and each of the others gets
 * a `Moving` of its own, because a hook can't be called inside the loop over the shapes.
 */
import { memo } from 'react';
import Animated, { useAnimatedProps, type SharedValue } from 'react-native-reanimated';
import { Path, Polygon, Svg } from 'react-native-svg';

import { posed, type DrawingProps, type Move, type Shape } from './shapes';

const AnimatedPath = Animated.createAnimatedComponent(Path);

/**
 * Half of a stroke lies outside the outline, so a `round` of 3 needs a width of 6 to widen the
 * shape by 3.
 */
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
  // Builds a path such as "M0.00,0.00 8.00,0.00 8.00,8.00z": the pairs after the first are lines,
  // and z closes it.
  const pose = useAnimatedProps(() => {
    const { corners, opacity } = posed(points, move, progress.get());
    const path = corners.map(([x, y]) => `${x.toFixed(2)},${y.toFixed(2)}`);
    return { d: `M${path.join(' ')}z`, opacity };
  });
  return <AnimatedPath {...paintOf(shape)} animatedProps={pose} />;
}

/** A picture made of flat shapes. Some of them move as `progress` changes. */
export const Drawing = memo(function Drawing({ scene, progress }: DrawingProps) {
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

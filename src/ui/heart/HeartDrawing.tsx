import { memo } from 'react';
import Animated, { useAnimatedProps, type SharedValue } from 'react-native-reanimated';
import { Path, Svg } from 'react-native-svg';

import { HEART_HEIGHT, HEART_WIDTH, heartTriangles } from '@/assets/heartTriangles';

// Draws paths, not polygons: on phones, the points of a polygon can't be animated.
const AnimatedPath = Animated.createAnimatedComponent(Path);

interface Props {
  /** For each triangle, a function that returns its shape at a progress value. */
  shapes: ((progress: number) => string)[];
  progress: SharedValue<number>;
  /** The colour of each triangle, made by `paintOf`. */
  paints: SharedValue<string[]>;
  /**
   * Draws the edges of the triangles, which closes the gaps between them. Not for a heart that
   * folds up: a folded triangle would still show as a line.
   */
  hasEdges?: boolean;
}

function Triangle({ index, shapes, progress, paints, hasEdges }: Props & { index: number }) {
  const pointsAt = shapes[index];
  const shape = useAnimatedProps(() => ({ d: `M${pointsAt(progress.get())}z` }));
  const paint = useAnimatedProps(() => {
    const color = paints.get()[index];
    return { fill: color, stroke: color };
  });
  return (
    <AnimatedPath
      strokeWidth={hasEdges ? 2 : 0}
      strokeLinejoin="round"
      animatedProps={[shape, paint]}
    />
  );
}

/** The heart of 24 triangles. Shared values move and colour it, without a redraw. */
export const HeartDrawing = memo(function HeartDrawing(props: Props) {
  return (
    <Svg width="100%" height="100%" viewBox={`0 0 ${HEART_WIDTH} ${HEART_HEIGHT}`}>
      {heartTriangles.map((_, index) => (
        <Triangle key={index} index={index} {...props} />
      ))}
    </Svg>
  );
});

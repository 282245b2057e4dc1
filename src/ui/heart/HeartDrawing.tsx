import { memo } from 'react';
import Animated, { useAnimatedProps, type SharedValue } from 'react-native-reanimated';
import { Path, Svg } from 'react-native-svg';

import { HEART_HEIGHT, HEART_WIDTH, heartTriangles } from '@/assets/heartTriangles';

// Not a polygon: its points become a path in JavaScript, which a phone's animation passes by.
const AnimatedPath = Animated.createAnimatedComponent(Path);

interface Props {
  /** Gives each triangle's points at any progress. */
  shapes: ((progress: number) => string)[];
  progress: SharedValue<number>;
  /** One for each triangle, as `paintOf` makes it. */
  paints: SharedValue<string[]>;
  /** Closes the seams, through which the ground shines. A folded triangle would show as a line. */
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

/** The heart of 24 triangles. Nothing but its shared values moves or colours it. */
export const HeartDrawing = memo(function HeartDrawing(props: Props) {
  return (
    <Svg width="100%" height="100%" viewBox={`0 0 ${HEART_WIDTH} ${HEART_HEIGHT}`}>
      {heartTriangles.map((_, index) => (
        <Triangle key={index} index={index} {...props} />
      ))}
    </Svg>
  );
});

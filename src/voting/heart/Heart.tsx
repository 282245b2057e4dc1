import { memo, useEffect } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedProps,
  useSharedValue,
  withSequence,
  withTiming,
  type SharedValue,
} from 'react-native-reanimated';
import { Path, Svg } from 'react-native-svg';

import { HEART_HEIGHT, HEART_WIDTH, heartTriangles } from '@/assets/heartTriangles';
import { isOld } from '@/core/deviceMetrics';
import { loop, morph, open } from '@/ui/heart/morph';
import { endlessly } from '@/ui/motion';
import { useThrob } from './useThrob';

const AnimatedPath = Animated.createAnimatedComponent(Path);

interface Props {
  /** "open" builds the heart up and lets it beat, "close" folds it up until nothing of it shows. */
  mode: 'open' | 'close';
  /** The length of half a beat in milliseconds. */
  pulse: SharedValue<number>;
  /** Four shades, darkest first. */
  colors?: readonly string[];
  style?: StyleProp<ViewStyle>;
}

/** The heart's colours for somebody who is in no viewer group. */
export const PINK = ['#e422a0', '#ed33ad', '#f548ba', '#fd57c4'];

/**
 * All triangles of one shade are one path, so only four shapes move in each frame instead of 24.
 */
const shadeAt = (shade: number) => {
  const triangles = heartTriangles.flatMap((triangle, index) =>
    triangle.shade === shade ? [{ unfold: morph(open[index]), breathe: morph(loop[index]) }] : [],
  );
  // From 0 to 1 the heart unfolds, from 1 to 2 it grows a little. At 1 it is at rest.
  return (progress: number) => {
    'worklet';
    let path = '';
    for (const { unfold, breathe } of triangles) {
      path += `M${progress < 1 ? unfold(progress) : breathe(progress - 1)}Z`;
    }
    return path;
  };
};
const shades = PINK.map((_, shade) => shadeAt(shade));

function Shade({
  shade,
  color,
  progress,
}: {
  shade: number;
  color: string;
  progress: SharedValue<number>;
}) {
  const pathAt = shades[shade];
  const shape = useAnimatedProps(() => ({ d: pathAt(progress.get()) }));
  return <AnimatedPath fill={color} animatedProps={shape} />;
}

function openingFrom(mode: Props['mode']) {
  if (mode === 'close') return withTiming(0, { duration: 500, easing: Easing.linear });
  return withSequence(
    withTiming(1, { duration: 1000, easing: Easing.linear }),
    endlessly(withTiming(2, { duration: 1000 }), true),
  );
}

/**
 * The heart to vote with. A shared value moves its triangles, so React doesn't redraw it for each
 * frame.
 */
export const Heart = memo(function Heart({ mode, pulse, colors = PINK, style }: Props) {
  const progress = useSharedValue(mode === 'open' && !isOld ? 0 : 1);
  const beat = useThrob(pulse, mode === 'open');

  useEffect(() => {
    if (isOld) return;
    progress.set(openingFrom(mode));
    return () => cancelAnimation(progress);
  }, [mode, progress]);

  return (
    <Animated.View style={[style, beat]}>
      <Svg width="100%" height="100%" viewBox={`0 0 ${HEART_WIDTH} ${HEART_HEIGHT}`}>
        {colors.map((color, shade) => (
          <Shade key={shade} shade={shade} color={color} progress={progress} />
        ))}
      </Svg>
    </Animated.View>
  );
});

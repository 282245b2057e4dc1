import { memo, useEffect } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  useSharedValue,
  withRepeat,
  withSequence,
  withTiming,
  type SharedValue,
} from 'react-native-reanimated';

import { heartTriangles } from '@/assets/heartTriangles';
import { isOld } from '@/core/deviceMetrics';
import { HeartDrawing } from '@/ui/heart/HeartDrawing';
import { loop } from '@/ui/heart/loop';
import { morph } from '@/ui/heart/morph';
import { open } from '@/ui/heart/open';
import { paintOf } from '@/ui/heart/paintOf';
import { useThrob } from './useThrob';

interface Props {
  /** Builds itself up and breathes, or folds up and is gone. */
  mode: 'open' | 'close';
  /** How long half a throb lasts. */
  pulse: SharedValue<number>;
  /** Four shades, darkest first. */
  colors?: readonly string[];
  style?: StyleProp<ViewStyle>;
}

const PINK = ['#e422a0', '#ed33ad', '#f548ba', '#fd57c4'];

/** From 0 to 1 the heart unfolds, from 1 to 2 it breathes in: both tables meet in the heart at rest. */
const shapes = heartTriangles.map((_, index) => {
  const unfold = morph(open[index]);
  const breathe = morph(loop[index]);
  return (progress: number) => {
    'worklet';
    return progress < 1 ? unfold(progress) : breathe(progress - 1);
  };
});

const fills = (colors: readonly string[]) => heartTriangles.map(({ shade }) => colors[shade]);

function openingFrom(mode: Props['mode']) {
  if (mode === 'close') return withTiming(0, { duration: 500, easing: Easing.linear });
  return withSequence(
    withTiming(1, { duration: 1000, easing: Easing.linear }),
    withRepeat(withTiming(2, { duration: 1000 }), -1, true),
  );
}

/** The heart that viewers vote with. Nothing redraws it: one shared value moves its triangles. */
export const Heart = memo(function Heart({ mode, pulse, colors = PINK, style }: Props) {
  const progress = useSharedValue(mode === 'open' && !isOld ? 0 : 1);
  const paints = useSharedValue(fills(colors));
  const beat = useThrob(pulse, mode === 'open');

  useEffect(() => {
    if (isOld) return;
    progress.set(openingFrom(mode));
    return () => cancelAnimation(progress);
  }, [mode, progress]);
  useEffect(() => paints.set(fills(colors).map(paintOf)), [colors, paints]);

  return (
    <Animated.View style={[style, beat]}>
      <HeartDrawing shapes={shapes} progress={progress} paints={paints} />
    </Animated.View>
  );
});

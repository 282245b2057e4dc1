/*
 * Unfolds the heart's triangles by moving one shared progress value, which `HeartDrawing` reads
 * without a redraw.
 */
import { useEffect } from 'react';
import { View } from 'react-native';
import { Easing, useSharedValue, withTiming } from 'react-native-reanimated';

import { heartTriangles } from '@/assets/heartTriangles';
import { busily } from '../motion';
import { HeartDrawing } from './HeartDrawing';
import { mixedShades, type Shades } from './mixedShades';
import { morph, open } from './morph';

/**
 * Made once for all hearts, because a new array would make the memoised `HeartDrawing` draw again.
 */
const unfolding = open.map(morph);

interface Props {
  size: number;
  shades?: Shades;
}

/** A heart that opens and closes while something is loading. */
export function BusyHeart({ size, shades = mixedShades }: Props) {
  // At 0.1 the triangles of step 0 are 80% unfolded (0.1 / 0.125) and the rest still flat, so
  // something shows from the start.
  const progress = useSharedValue(0.1);
  const paints = useSharedValue(heartTriangles.map(({ shade }) => shades[shade]));
  useEffect(() => {
    const there = { duration: 900, easing: Easing.inOut(Easing.quad) };
    progress.set(busily(withTiming(1, there), true));
  }, [progress]);
  return (
    <View style={{ width: size, height: size }}>
      <HeartDrawing shapes={unfolding} progress={progress} paints={paints} />
    </View>
  );
}

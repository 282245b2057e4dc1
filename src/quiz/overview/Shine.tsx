/*
 * Sweeps a white gradient band across a button in an endless loop of 7.2 seconds: a long rest, a
 * pass of one second and a short hold at the end. The band ignores touches and is hidden from
 * screen readers.
 */
import { memo, useId } from 'react';
import { StyleSheet } from 'react-native';
import Animated from 'react-native-reanimated';
import Svg, { LinearGradient, Rect, Stop } from 'react-native-svg';

import { rel } from '@/core/deviceMetrics';
import { drifting } from '@/ui/motion';

const [WIDTH, HEIGHT] = [rel(185), Math.max(44, rel(55))];
const [REST, PASS, TURN] = [6000, 1000, 7200];

const at = (translateX: number) => ({ transform: [{ translateX }] });
/**
 * Turns a time into a keyframe position: 6000 of 7200 gives 83.33%, and 7000 gives 97.22%.
 */
const after = (milliseconds: number) => `${((100 * milliseconds) / TURN).toFixed(2)}%`;

/** A light that moves over its button now and then. In a lower row it comes later. */
export const Shine = memo(function Shine({ row }: { row: number }) {
  // Stripped to word characters, because the id is used inside `url(#...)`.
  const id = useId().replace(/\W/g, '');
  // Row 0 starts one width to the left, row 1 two widths. All passes take equally long, so the
  // light of a lower row reaches its button later.
  const [start, end] = [at(-(row + 1) * WIDTH), at(rel(250))];
  const pass = drifting({
    animationName: { from: start, [after(REST)]: start, [after(REST + PASS)]: end, to: end },
    animationDuration: TURN,
    animationIterationCount: 'infinite',
  });
  return (
    <Animated.View aria-hidden testID="shine" style={[styles.band, pass]}>
      <Svg width={WIDTH} height={HEIGHT}>
        <LinearGradient id={id}>
          <Stop offset={0} stopColor="white" stopOpacity={0} />
          <Stop offset={0.5} stopColor="white" stopOpacity={0.7} />
          <Stop offset={1} stopColor="white" stopOpacity={0} />
        </LinearGradient>
        <Rect width={WIDTH} height={HEIGHT} fill={`url(#${id})`} />
      </Svg>
    </Animated.View>
  );
});

const styles = StyleSheet.create({
  band: { position: 'absolute', top: 0, left: 0, pointerEvents: 'none' },
});

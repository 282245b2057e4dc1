import { memo, useState } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import Animated, { type CSSAnimationProperties } from 'react-native-reanimated';

import { range } from '@/core/values/numbers';
import { drifting } from '../motion';
import { Field } from './Field';

const DOT = 10;
/** The dots move in groups, so that each frame moves ten views and not a hundred. */
const FLOCKS = 10;
const DOTS_A_FLOCK = 10;
/** How many groups fit above each other in the parent. */
const FLOCKS_HIGH = 3;
const STEPS = 8;

const scatter = () =>
  range(0, DOTS_A_FLOCK - 1).map((column) => ({
    left: `${((column + Math.random()) * 100) / DOTS_A_FLOCK - 1}%` as const,
    top: `${Math.random() * 100}%` as const,
  }));

function rise(index: number, seconds: number, sway: number): CSSAnimationProperties {
  const frameAt = (risen: number) => ({
    transform: [
      { translateY: `${(FLOCKS_HIGH - risen * (FLOCKS_HIGH + 1)) * 100}%` as const },
      { translateX: Math.round(sway * Math.sin(risen * 2 * Math.PI + index)) },
    ],
  });
  const frames = range(0, STEPS).map((step) => [`${(100 * step) / STEPS}%`, frameAt(step / STEPS)]);
  // The groups rise at different speeds, and start at different heights.
  const duration = Math.round(seconds * (840 + ((index * 2) % 5) * 80));
  return drifting({
    animationName: Object.fromEntries(frames),
    animationDuration: duration,
    animationDelay: -Math.round((duration * index) / FLOCKS),
    animationTimingFunction: 'linear',
    animationIterationCount: 'infinite',
  });
}

function Flock({ move }: { move: CSSAnimationProperties }) {
  const [places] = useState(scatter);
  return (
    <Animated.View style={[styles.flock, move]}>
      <View style={styles.inside}>
        {places.map((place) => (
          <View key={place.left} style={[styles.dot, place]} />
        ))}
      </View>
    </Animated.View>
  );
}

interface Props {
  /** About how many seconds a group of dots needs to rise through the whole parent. */
  seconds: number;
  /** How far the dots move to each side. */
  sway?: number;
  style?: StyleProp<ViewStyle>;
}

/** A hundred pale dots that rise through their parent without end. */
export const RisingDots = memo(function RisingDots({ seconds, sway = 0, style }: Props) {
  return (
    <Field testID="rising-dots" style={style}>
      {range(0, FLOCKS - 1).map((index) => (
        <Flock key={index} move={rise(index, seconds, sway)} />
      ))}
    </Field>
  );
});

const styles = StyleSheet.create({
  flock: { position: 'absolute', top: 0, left: 0, right: 0, height: `${100 / FLOCKS_HIGH}%` },
  // The margin keeps even the lowest dots inside their group. Otherwise they would still be visible
  // at the top when the group starts again from below.
  inside: { flex: 1, marginBottom: DOT },
  dot: {
    position: 'absolute',
    width: DOT,
    height: DOT,
    borderRadius: DOT,
    // Very pale, because there is white text on them.
    backgroundColor: 'rgba(255, 255, 255, 0.18)',
  },
});

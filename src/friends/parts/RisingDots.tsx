import { memo, useEffect, useState } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
  type SharedValue,
} from 'react-native-reanimated';

import { range } from '@/core/values/numbers';

const DOT = 10;
/** The dots travel in flocks, so that a frame moves ten views and not a hundred. */
const FLOCKS = 10;
const DOTS_A_FLOCK = 10;
/** So many flocks, one above the other, are as high as the field. */
const FLOCKS_HIGH = 3;
/** In one turn of the clock each flock crosses a whole number of times, about this often. */
const USUAL_LAPS = 12;

const scatter = () =>
  range(0, DOTS_A_FLOCK - 1).map((column) => ({
    left: `${((column + Math.random()) * 100) / DOTS_A_FLOCK - 1}%` as const,
    top: `${Math.random() * 100}%` as const,
  }));

interface FlockProps {
  index: number;
  clock: SharedValue<number>;
  sway: number;
}

function Flock({ index, clock, sway }: FlockProps) {
  const [places] = useState(scatter);
  const laps = USUAL_LAPS - 2 + ((index * 2) % 5);
  const move = useAnimatedStyle(() => {
    const risen = (clock.get() * laps + index / FLOCKS) % 1;
    return {
      transform: [
        { translateY: `${(FLOCKS_HIGH - risen * (FLOCKS_HIGH + 1)) * 100}%` },
        { translateX: sway * Math.sin(risen * 2 * Math.PI + index) },
      ],
    };
  });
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
  /** About how long a dot takes from the bottom to the top. */
  seconds: number;
  /** How far the dots drift to each side. */
  sway?: number;
  style?: StyleProp<ViewStyle>;
}

/** A hundred pale dots that rise through their parent without end. */
export const RisingDots = memo(function RisingDots({ seconds, sway = 0, style }: Props) {
  const clock = useSharedValue(0);
  useEffect(() => {
    const turn = { duration: seconds * 1000 * USUAL_LAPS, easing: Easing.linear };
    clock.set(0);
    clock.set(withRepeat(withTiming(1, turn), -1));
    return () => cancelAnimation(clock);
  }, [clock, seconds]);
  return (
    <View aria-hidden testID="rising-dots" style={[styles.field, style]}>
      {range(0, FLOCKS - 1).map((index) => (
        <Flock key={index} index={index} clock={clock} sway={sway} />
      ))}
    </View>
  );
});

const styles = StyleSheet.create({
  field: { ...StyleSheet.absoluteFill, overflow: 'hidden', pointerEvents: 'none' },
  flock: { position: 'absolute', top: 0, left: 0, right: 0, height: `${100 / FLOCKS_HIGH}%` },
  // No dot hangs out of its flock, so none is in sight when the flock starts again from below.
  inside: { flex: 1, marginBottom: DOT },
  dot: {
    position: 'absolute',
    width: DOT,
    height: DOT,
    borderRadius: DOT,
    backgroundColor: 'rgba(255, 255, 255, 0.5)',
  },
});

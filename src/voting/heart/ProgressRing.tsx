import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedProps, type SharedValue } from 'react-native-reanimated';
import { Circle, Svg } from 'react-native-svg';

const AnimatedCircle = Animated.createAnimatedComponent(Circle);
const STROKE = 5;

interface Props {
  diameter: number;
  /** From 0 to 1. */
  fill: SharedValue<number>;
  color: string;
  trackColor: string;
}

/** The ring around the heart. It fills clockwise from the top. */
export const ProgressRing = memo(function ProgressRing({
  diameter,
  fill,
  color,
  trackColor,
}: Props) {
  const middle = diameter / 2;
  const radius = middle - STROKE / 2;
  const length = 2 * Math.PI * radius;
  // The line has round ends, so an empty ring would show a dot. It is invisible instead.
  const filled = useAnimatedProps(() => ({
    strokeDashoffset: length * (1 - fill.get()),
    strokeOpacity: fill.get() > 0 ? 1 : 0,
  }));
  const circle = { cx: middle, cy: middle, r: radius, fill: 'none' };
  return (
    <View style={styles.fromTop}>
      <Svg width={diameter} height={diameter}>
        <Circle {...circle} stroke={trackColor} strokeWidth={1} />
        <AnimatedCircle
          {...circle}
          stroke={color}
          strokeWidth={STROKE}
          strokeLinecap="round"
          strokeDasharray={length}
          animatedProps={filled}
        />
      </Svg>
    </View>
  );
});

const styles = StyleSheet.create({ fromTop: { transform: [{ rotate: '-90deg' }] } });

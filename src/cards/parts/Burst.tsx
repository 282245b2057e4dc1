import { useEffect, useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
  type SharedValue,
} from 'react-native-reanimated';

/** The flight of one small thing. Times are in milliseconds, angles in degrees. */
export interface Flight {
  start: number;
  life: number;
  from: { x: number; y: number };
  /** `reach` is how far it flies, and `direction` the angle, clockwise from straight up. */
  reach: number;
  direction: number;
  /** How far it falls by the end, or rises if negative. */
  fall: number;
  spin: number;
}

interface PieceProps {
  clock: SharedValue<number>;
  flight: Flight;
  children: ReactNode;
}

function Piece({ clock, flight, children }: PieceProps) {
  const style = useAnimatedStyle(() => {
    const { start, life, from, reach, direction, fall, spin } = flight;
    const part = Math.min(1, Math.max(0, (clock.get() - start) / life));
    const thrown = reach * (1 - (1 - part) ** 3);
    const angle = (direction * Math.PI) / 180;
    return {
      opacity: part > 0 ? Math.min(1, 3 * (1 - part)) : 0,
      transform: [
        { translateX: from.x + thrown * Math.sin(angle) },
        { translateY: from.y - thrown * Math.cos(angle) + fall * part ** 2 },
        { rotate: `${spin * part}deg` },
      ],
    };
  });
  return <Animated.View style={[styles.piece, style]}>{children}</Animated.View>;
}

interface Props {
  /** Called once. Positions are measured from the upper left corner of the parent. */
  flights: () => Flight[];
  draw: (index: number) => ReactNode;
  testID?: string;
}

/** Throws small things once, and disappears when the last one has faded. It takes no touches. */
export function Burst({ flights: plan, draw, testID }: Props) {
  const [flights] = useState(plan);
  const [isOver, setOver] = useState(false);
  const clock = useSharedValue(0);
  useEffect(() => {
    const duration = Math.max(...flights.map(({ start, life }) => start + life));
    clock.set(withTiming(duration, { duration, easing: Easing.linear }));
    const timer = setTimeout(() => setOver(true), duration);
    return () => clearTimeout(timer);
  }, [flights, clock]);
  if (isOver) return null;
  return (
    <View aria-hidden testID={testID} style={styles.burst}>
      {flights.map((flight, index) => (
        <Piece key={index} clock={clock} flight={flight}>
          {draw(index)}
        </Piece>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  burst: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  piece: { position: 'absolute', top: 0, left: 0 },
});

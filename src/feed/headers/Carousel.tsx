import { useEffect, useMemo, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector, GestureHandlerRootView } from 'react-native-gesture-handler';
import Animated, {
  Easing,
  useAnimatedReaction,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
  type SharedValue,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { width } from '@/core/deviceMetrics';
import { useFling } from '@/ui/useFling';

const FIRST_WAIT = 1000;
const STAY = 3000;
const GLIDE = { duration: 450, easing: Easing.out(Easing.cubic) };
/**
 * A flick leads to the slide that the finger would have reached this many seconds later, but never
 * past the next slide.
 */
const THROW = 0.15;

function around(place: number, count: number): number {
  'worklet';
  return ((place % count) + count) % count;
}

/** Moves the slides on while no finger holds them. */
function advancing(position: SharedValue<number>, count: number) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const rest = () => clearTimeout(timer);
  function step() {
    position.set(withTiming(Math.round(position.get()) + 1, GLIDE));
    goOn(STAY);
  }
  function goOn(wait: number) {
    rest();
    if (count > 1) timer = setTimeout(step, wait);
  }
  return { rest, goOn };
}

interface SlideProps {
  index: number;
  count: number;
  position: SharedValue<number>;
  children: ReactNode;
}

function Slide({ index, count, position, children }: SlideProps) {
  // A slide that has moved out on one side waits on the other.
  const place = useAnimatedStyle(() => ({
    transform: [
      { translateX: (around(index - position.get() + 1, Math.max(count, 2)) - 1) * width },
    ],
  }));
  return <Animated.View style={[StyleSheet.absoluteFill, place]}>{children}</Animated.View>;
}

interface Props {
  slides: ReactNode[];
  /** Called with the slide that covers most of the view. */
  onSlide: (index: number) => void;
}

/** Slides as wide as the screen, without an end. */
export function Carousel({ slides, onSlide }: Props) {
  const count = slides.length;
  /**
   * How far the slides have moved, counted in slides. There is no first or last one, so it may be
   * any number.
   */
  const position = useSharedValue(0);
  const held = useSharedValue(0);
  const fling = useFling();
  const { rest, goOn } = useMemo(() => advancing(position, count), [position, count]);
  useEffect(() => {
    goOn(FIRST_WAIT + STAY);
    return rest;
  }, [goOn, rest]);

  useAnimatedReaction(
    () => around(Math.round(position.get()), count),
    (index, before) => {
      if (before !== null && index !== before) scheduleOnRN(onSlide, index);
    },
  );

  const swipe = useMemo(
    () =>
      Gesture.Pan()
        .enabled(count > 1)
        .activeOffsetX([-10, 10])
        .failOffsetY([-16, 16])
        .onStart(() => {
          held.set(position.get());
          scheduleOnRN(rest);
        })
        .onChange(({ translationX, changeX }) => {
          fling.follow(changeX);
          position.set(held.get() - translationX / width);
        })
        .onEnd(({ velocityX }) => {
          const from = Math.round(held.get());
          const aim = Math.round(position.get() - (fling.speed(velocityX) * THROW) / width);
          position.set(withTiming(Math.max(from - 1, Math.min(from + 1, aim)), GLIDE));
          scheduleOnRN(goOn, STAY);
        }),
    [count, held, fling, position, rest, goOn],
  );

  return (
    <GestureHandlerRootView style={StyleSheet.absoluteFill}>
      <GestureDetector gesture={swipe} touchAction="pan-y">
        <View testID="carousel" collapsable={false} style={StyleSheet.absoluteFill}>
          {slides.map((slide, index) => (
            <Slide key={index} index={index} count={count} position={position}>
              {slide}
            </Slide>
          ))}
        </View>
      </GestureDetector>
    </GestureHandlerRootView>
  );
}

import { useImperativeHandle, useState, type Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
  type SharedValue,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { DEFAULTS } from '@/core/settings/defaults';
import { height, ios, rel } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { screenReader } from '@/device/screen/screenReader';
import { B } from '../text/textStyles';
import { useFling } from '../useFling';
import { adjustable } from './adjustable';

const ROW = rel(40);
const USUAL_REACH = height < 800 ? 1 : 3;
/**
 * When the finger lets go, the wheel turns further: as far as the finger would have moved it in
 * this many seconds.
 */
const MOMENTUM = 0.25;
/** A finger that moves less than this has tapped a row. */
const TAP = 4;
/** Without leaps, somebody born in 1955 would have to swipe almost 70 times. */
const LEAP = 10;

function yearsOffered(): string[] {
  const [newest, oldest] = DEFAULTS.juryEdgeYears;
  return Array.from({ length: newest - oldest + 1 }, (_, index) => String(newest - index));
}

interface YearProps {
  year: string;
  at: number;
  position: SharedValue<number>;
  reach: number;
  color: string;
}

function Year({ year, at, position, reach, color }: YearProps) {
  const look = useAnimatedStyle(() => {
    const distance = Math.min(reach + 1, Math.abs(at - position.get()));
    return {
      opacity: distance > reach + 0.5 ? 0 : 0.5 ** distance,
      transform: [{ scale: 0.7 ** distance }],
    };
  });
  return (
    <Animated.View style={[styles.row, look]}>
      <B style={[styles.year, { color }]}>{year}</B>
    </Animated.View>
  );
}

export interface Wheel {
  /** Stops the wheel, and returns what it shows: a year, or `firstItem`. */
  stop(): string;
}

interface Props {
  ref: Ref<Wheel>;
  /** The year that shows at first. If the wheel doesn't have `year`, its first item shows. */
  year?: number;
  /** A text above the newest year, such as "Välj ditt födelseår". */
  firstItem?: string;
  /** How many rows show above and below the chosen one. */
  reach?: number;
  color?: string;
  onChange: (year: string) => void;
  label: string;
}

/** A wheel to choose a birth year. It turns smoothly, because React renders nothing meanwhile. */
export function YearSpinner({
  ref,
  year,
  firstItem,
  reach = USUAL_REACH,
  color = 'white',
  onChange,
  label,
}: Props) {
  const t = useTexts('login.page_7');
  const [years] = useState(() => [...(firstItem ? [firstItem] : []), ...yearsOffered()]);
  const [chosen, setChosen] = useState(() => Math.max(0, years.indexOf(String(year))));
  const position = useSharedValue(chosen);
  const start = useSharedValue(chosen);
  /** Where the wheel will stop. */
  const aim = useSharedValue(chosen);
  /**
   * Whether `step` has turned the wheel last, and not a finger. Then the year at which the wheel
   * will stop is already chosen while it still turns.
   */
  const isStepping = useSharedValue(false);
  const fling = useFling();
  /**
   * How far below the top of the wheel the finger was put down. Keep it, because an iPhone no
   * longer reports it when the finger has gone.
   */
  const touched = useSharedValue(0);
  const last = years.length - 1;

  const choose = (index: number) => {
    if (index === chosen) return;
    setChosen(index);
    onChange(years[index]);
  };
  const within = (index: number) => {
    'worklet';
    return Math.min(last, Math.max(0, Math.round(index)));
  };
  const turnTo = (target: number, end?: (finished?: boolean) => void) => {
    'worklet';
    aim.set(target);
    const duration = Math.min(900, 200 + 40 * Math.abs(target - position.get()));
    position.set(withTiming(target, { duration, easing: Easing.out(Easing.cubic) }, end));
  };
  // A screen reader says the year as soon as the viewer has swiped. So choose the year before the
  // wheel turns.
  const step = (by: number, isLeap: boolean) => {
    const target = within(aim.get() + (isLeap ? LEAP * by : by));
    isStepping.set(true);
    choose(target);
    turnTo(target);
    // After an action of our own, an iPhone doesn't say the new value.
    if (ios && isLeap) screenReader.say(years[target]);
  };

  useImperativeHandle(ref, () => ({
    stop() {
      const shown = isStepping.get() ? aim.get() : Math.round(position.get());
      position.set(shown);
      aim.set(shown);
      choose(shown);
      return years[shown];
    },
  }));

  const turn = Gesture.Pan()
    .minDistance(0)
    .onBegin(({ y }) => {
      touched.set(y);
      cancelAnimation(position);
      isStepping.set(false);
      start.set(position.get());
    })
    .onChange(({ translationY, changeY }) => {
      fling.follow(changeY);
      position.set(Math.min(last, Math.max(0, start.get() - translationY / ROW)));
    })
    .onFinalize(({ translationY, velocityY }) => {
      const isTap = Math.abs(translationY) < TAP;
      const rows = isTap
        ? Math.floor(touched.get() / ROW) - reach
        : (-fling.speed(velocityY) * MOMENTUM) / ROW;
      const target = within(position.get() + rows);
      turnTo(target, (finished) => {
        'worklet';
        if (finished) scheduleOnRN(choose, target);
      });
    });

  const leap = t('ten_years_older', 'Tio år äldre');
  const strip = useAnimatedStyle(() => ({
    transform: [{ translateY: (reach - position.get()) * ROW }],
  }));
  return (
    <GestureDetector gesture={turn}>
      <View
        style={[styles.wheel, { height: (2 * reach + 1) * ROW }]}
        {...adjustable({ label, value: years[chosen], step, leap })}
      >
        <View style={[styles.band, { top: reach * ROW }]} />
        <Animated.View aria-hidden style={strip}>
          {years.map((text, index) => (
            <Year
              key={text}
              year={text}
              at={index}
              position={position}
              reach={reach}
              color={color}
            />
          ))}
        </Animated.View>
      </View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({
  wheel: { width: '100%', overflow: 'hidden', userSelect: 'none' },
  band: {
    position: 'absolute',
    width: '100%',
    height: ROW,
    borderRadius: rel(8),
    backgroundColor: 'rgba(0, 0, 0, 0.15)',
  },
  row: { height: ROW, alignItems: 'center', justifyContent: 'center' },
  year: { fontSize: rel(23), lineHeight: rel(28) },
});

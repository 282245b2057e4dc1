/*
 * Draws one reel of the category choice. Each reel holds a list of plates that ends with its own
 * category, and a single shared position, counted in plates, moves from the first to the last.
 * Every plate works out its place on the drum from that position alone, so no render is needed
 * while the reel turns. When it has stopped, the other plates are removed.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  cancelAnimation,
  interpolate,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withSequence,
  withSpring,
  withTiming,
  type SharedValue,
} from 'react-native-reanimated';

import { rel, width } from '@/core/deviceMetrics';
import { shuffled } from '@/core/values/collections';
import { range, rnd } from '@/core/values/numbers';
import { baseColors, quizColors } from '@/ui/colorStyles';
import { Pressable } from '@/ui/controls/Pressable';
import { fadeIn } from '../kit/motions';
import { Words } from '../kit/Words';
import type { QuizCategory } from '../state/records';
import { drumOf } from './drum';

const STAGGER = 300;
const STEP = 260;
/**
 * Measured once, when the module loads. The lists are used in pairs, as the input and output of an
 * interpolation, so the two in a pair must be equally long.
 */
const { height, scales, scalesAt, shifts, shiftsAt } = drumOf(width);

interface PlateProps {
  text: string;
  at: number;
  position: SharedValue<number>;
  colour: string;
}

function Plate({ text, at, position, colour }: PlateProps) {
  const onDrum = useAnimatedStyle(() => {
    // The distance from the middle in plates, held between -1 and 1. At position 1.5, plate 1 is
    // at -0.5 and plate 2 at 0.5, both fully visible, while plate 0 is at -1 and has faded out.
    const place = Math.min(1, Math.max(-1, at - position.get()));
    return {
      opacity: interpolate(place, [-1, -0.5, 0.5, 1], [0, 1, 1, 0]),
      transform: [
        { perspective: 80 },
        { translateY: place * (height - height / 1.5) },
        // Negative, so that plates above and below the middle tilt away, as on a drum.
        { rotateX: `${-90 * place}deg` },
        { scale: interpolate(place, scalesAt, scales) },
        { translateY: interpolate(place, shiftsAt, shifts) },
      ],
    };
  });
  return (
    <Animated.View style={[styles.plate, { backgroundColor: colour }, onDrum]}>
      <Words size={26} face="Bold" numberOfLines={1}>
        {text}
      </Words>
    </Animated.View>
  );
}

interface Props {
  cat: QuizCategory;
  /** The number of this reel, from 1. Each reel starts a little after the one before. */
  ind: number;
  categories: QuizCategory[];
  selectedCategory?: QuizCategory;
  selectCategory: (category: QuizCategory) => void;
}

/**
 * A category to choose, on a reel as in a slot machine: the reel turns through some other
 * categories, and stops at this one.
 */
export function CategoryButton({ cat, ind, categories, selectedCategory, selectCategory }: Props) {
  // Kept in state, so that a new render doesn't draw other plates. The ids are compared as
  // strings, because they may come as numbers or as text. The reel's own category must be last,
  // since that is where the position ends.
  const [items] = useState(() => {
    const others = categories.filter(({ i }) => String(i) !== String(cat.i));
    return [...shuffled(others).slice(0, rnd(3, 5)), cat];
  });
  const [hasStopped, setStopped] = useState(false);
  const position = useSharedValue(0);
  // With three other categories, the first reel waits 400 ms, turns three steps until 1180 ms, and
  // counts as stopped at 1440 ms. The extra step keeps plates from vanishing while they still
  // move. With no other category there is nothing to turn, and the position stays at 0.
  useEffect(() => {
    const steps = range(1, items.length - 1).map((item) => withTiming(item, { duration: STEP }));
    const delay = ind * STAGGER + 100;
    if (steps.length) position.set(withDelay(delay, withSequence(...steps)));
    const stop = setTimeout(() => setStopped(true), delay + (steps.length + 1) * STEP);
    return () => {
      clearTimeout(stop);
      cancelAnimation(position);
    };
  }, [position, items, ind]);

  const isSelected = selectedCategory?.t === cat.t;
  // Full strength until something is chosen. After that, the reels that weren't chosen fade to
  // half.
  const strength = !selectedCategory || isSelected ? 1 : 0.5;
  const fade = useAnimatedStyle(() => ({ opacity: withSpring(strength) }));
  const colour = isSelected ? baseColors.green : quizColors.green;
  // The button carries the category's name and the drum is hidden from screen readers, which would
  // otherwise meet the passing plates too.
  return (
    <Animated.View style={fadeIn(500, ind * STAGGER)}>
      <Pressable
        role="button"
        aria-label={cat.t}
        aria-pressed={isSelected}
        accessibilityState={{ selected: isSelected }}
        onPress={() => selectCategory(cat)}
        style={styles.reel}
      >
        <View aria-hidden style={styles.drum}>
          <Animated.View style={[StyleSheet.absoluteFill, fade]}>
            {items.map(
              (item, at) =>
                (!hasStopped || item === cat) && (
                  <Plate key={at} text={item.t} at={at} position={position} colour={colour} />
                ),
            )}
          </Animated.View>
        </View>
      </Pressable>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  reel: { width: 0.8 * width, height, marginVertical: rel(10) },
  drum: { flex: 1, overflow: 'hidden', borderRadius: rel(20), pointerEvents: 'none' },
  plate: {
    ...StyleSheet.absoluteFill,
    justifyContent: 'center',
    paddingHorizontal: rel(10),
    borderRadius: rel(20),
  },
});

/*
 * Lets coloured pieces fall through the area, each on a random path of its own. The paths are
 * drawn once, when the component mounts, so another render doesn't throw the pieces elsewhere. For
 * the same reason, a later change of `pieces` or `endless` has no effect.
 */
import { memo, useState } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { type CSSAnimationProperties } from 'react-native-reanimated';

import { height } from '@/core/deviceMetrics';
import { range, rnd } from '@/core/values/numbers';
import { baseColors } from '../colorStyles';
import { drifting } from '../motion';
import { Field } from './Field';

const { teal, red, blue, orange, purple, pink } = baseColors;
const COLOURS = [teal, red, blue, orange, purple, pink];

const frame = (x: number, y: number, turn: number, flip: number, opacity: number) => ({
  opacity,
  transform: [
    { translateX: x },
    { translateY: y },
    { rotate: `${turn}deg` },
    { rotateX: `${flip}deg` },
  ],
});

/**
 * The frame at 80% lies on the straight line between the other two, so the movement stays even
 * while the opacity holds at 0.8 and fades only in the last fifth.
 */
function fall(isEndless: boolean): CSSAnimationProperties {
  const [drift, turn, flip] = [rnd(-60, 60), rnd(-270, 270), rnd(720, 1800)];
  const duration = rnd(2800, 4600);
  return drifting({
    animationName: {
      from: frame(0, 0, 0, 0, 0.8),
      '80%': frame(0.8 * drift, 0.8 * height, 0.8 * turn, 0.8 * flip, 0.8),
      to: frame(drift, height, turn, flip, 0),
    },
    animationDuration: duration,
    animationDelay: rnd(0, isEndless ? duration : 700),
    animationTimingFunction: 'linear',
    animationIterationCount: isEndless ? 'infinite' : 1,
  });
}

interface Props {
  pieces: number;
  /** Falls without end. Otherwise each piece falls once. */
  endless?: boolean;
}

export const Confetti = memo(function Confetti({ pieces, endless = false }: Props) {
  // Each piece gets a random place within its own strip, which spreads them over the width: of 4
  // pieces, the second lies between 24% and 48%.
  const [all] = useState(() =>
    range(0, pieces - 1).map((at) => ({
      left: `${((at + Math.random()) * 96) / pieces}%` as const,
      backgroundColor: COLOURS[at % COLOURS.length],
      ...fall(endless),
    })),
  );
  return (
    <Field testID="confetti">
      {all.map((piece) => (
        <Animated.View key={piece.left} style={[styles.piece, piece]} />
      ))}
    </Field>
  );
});

const styles = StyleSheet.create({
  piece: { position: 'absolute', top: -20, width: 20, height: 10 },
});

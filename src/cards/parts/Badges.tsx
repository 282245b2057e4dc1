/*
 * Draws a card's badges as flat pictures, each with a shine on top that is cut to the badge's
 * outline. `Badges` owns one set of listeners, and `followTurning` tells them where the shine
 * should be. Each `Badge` writes that into its own shared values, so the shine moves without a new
 * render. On a small card nothing is told, and the shine stays at rest.
 */
import { useEffect, useId, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  Easing,
  useAnimatedProps,
  useSharedValue,
  withSequence,
  withTiming,
  type EasingFunction,
} from 'react-native-reanimated';
import Svg, { ClipPath, G, Image as SvgImage, Path } from 'react-native-svg';

import { BADGE, badgeOutlines } from '@/assets/badgeOutlines';
import { useTexts } from '@/core/texts/texts';
import { createListeners } from '@/device/createListeners';
import { gyroscope } from '@/device/sensors/gyroscope';
import { namedDrawing } from '@/ui/pictures/namedDrawing';
import { Picture } from '@/ui/pictures/Picture';
import { AT_REST, SHINE, shineAt } from './shine';

const AnimatedImage = Animated.createAnimatedComponent(SvgImage);

const streaks = {
  shine: require('@/assets/img/badges/escshine.png'),
  easing: Easing.quad,
  sweepsDown: 2000,
};

/** The badges in the order in which a card shows them, from top to bottom. */
const KINDS = [
  {
    code: 'hof',
    name: 'HOF-märke',
    flat: require('@/assets/img/badges/hofflat.png'),
    ...streaks,
  },
  {
    code: 'esc',
    name: 'ESC-märke',
    flat: require('@/assets/img/badges/escflat.png'),
    ...streaks,
  },
  {
    code: 'spc',
    name: 'Specialmärke',
    flat: require('@/assets/img/badges/specialflat.jpg'),
    shine: require('@/assets/img/badges/specialpoly.png'),
    easing: Easing.cubic,
    sweepsDown: 1000,
  },
] as const;

const SWEEPS_ACROSS = 2000;
/**
 * The shine follows the sum of the gyroscope's readings. Small errors add up too, so the sum starts
 * again from 0 after this many milliseconds.
 */
const SUMS_LAST = 10_000;

/** Where the shine on the badges should be. Without a gyroscope, it sweeps across them once. */
type Move = { x: number; y: number } | 'sweep';
type Moves = ReturnType<typeof createListeners<Move>>;

/**
 * Goes to -80 and back to 0, with half the time for each way. It is slow at both ends and fastest
 * where it turns.
 */
const sweep = (time: number, easing: EasingFunction) =>
  withSequence(
    withTiming(-80, { duration: time / 2, easing: Easing.in(easing) }),
    withTiming(0, { duration: time / 2, easing: Easing.out(easing) }),
  );

function Badge({
  kind,
  size,
  moves,
}: {
  kind: (typeof KINDS)[number];
  size: number;
  moves: Moves;
}) {
  const t = useTexts('cards.badges');
  // A clip shape needs an id that no other on the page has.
  const id = useId();
  const x = useSharedValue(AT_REST);
  const y = useSharedValue(AT_REST);
  const place = useAnimatedProps(() => ({ x: x.get(), y: y.get() }));
  // The effect returns what `moves.add` returns, and React runs that as the cleanup.
  useEffect(
    () =>
      moves.add((move) => {
        // Each badge makes its own animation, because the easing and the time down depend on its
        // kind. With 'spc', the way down takes 1000 ms and ends before the 2000 ms across.
        x.set(move === 'sweep' ? sweep(SWEEPS_ACROSS, kind.easing) : move.x);
        y.set(move === 'sweep' ? sweep(kind.sweepsDown, kind.easing) : move.y);
      }),
    [moves, kind, x, y],
  );
  // The `viewBox` stretches `BADGE` units to `size`, so the outline and the shine's place need no
  // scaling here. The outline clips the group, so the shine moves inside a shape that stands
  // still.
  return (
    <View
      {...namedDrawing(t(kind.code, kind.name))}
      testID={`badge-${kind.code}`}
      style={[styles.badge, { width: size, height: size }]}
    >
      <Picture source={kind.flat} style={StyleSheet.absoluteFill} />
      <Svg width={size} height={size} viewBox={`0 0 ${BADGE} ${BADGE}`} style={[styles.shine]}>
        <ClipPath id={id}>
          <Path d={badgeOutlines[kind.code]} clipRule="evenodd" fillRule="evenodd" />
        </ClipPath>
        <G clipPath={`url(#${id})`} clipRule="evenodd">
          <AnimatedImage
            href={kind.shine}
            width={SHINE}
            height={SHINE}
            preserveAspectRatio="xMidYMid slice"
            animatedProps={place}
          />
        </G>
      </Svg>
    </View>
  );
}

/**
 * Readings of 0.1 and then 0.2 put the shine where `shineAt` places 0.3. The caller must run the
 * returned function, which ends both the timer and the subscription.
 */
function followTurning(moves: Moves): () => void {
  let sum = { x: 0, y: 0 };
  const timer = setInterval(() => (sum = { x: 0, y: 0 }), SUMS_LAST);
  const stop = gyroscope.subscribe(
    ({ x, y }) => {
      sum = { x: sum.x + x, y: sum.y + y };
      moves.tell(shineAt(sum));
    },
    () => moves.tell('sweep'),
  );
  return () => {
    clearInterval(timer);
    stop();
  };
}

/** On a big card, the shine of the badges moves when the phone is turned. */
export function Badges({ codes, p, isBig }: { codes: string[]; p: number; isBig?: boolean }) {
  // `useState` calls `createListeners` once, so the badges and `followTurning` share the same
  // listeners in each render.
  const [moves] = useState(createListeners<Move>);
  // Filtering `KINDS` keeps its order, drops unknown codes and shows a repeated one once: 'spc',
  // 'hof', 'spc' gives 'hof', 'spc'.
  const kinds = KINDS.filter(({ code }) => codes.includes(code));
  // Without badges to shine, the gyroscope isn't used.
  const follows = !!isBig && kinds.length > 0;
  // React runs the effects of children first, so the badges drawn with this one are already
  // listening when the first move is told.
  useEffect(() => (follows ? followTurning(moves) : undefined), [follows, moves]);
  return (
    <View style={[styles.column, { top: 60 * p, left: 10 * p, width: 60 * p, gap: 5 * p }]}>
      {kinds.map((kind) => (
        <Badge key={kind.code} kind={kind} size={50 * p} moves={moves} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  shine: { position: 'absolute' },
  column: { position: 'absolute' },
  badge: { borderRadius: 999, overflow: 'hidden' },
});

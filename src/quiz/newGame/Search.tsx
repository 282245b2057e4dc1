/*
 * Draws a two-sided card that turns through placeholder faces, then swings on a spring, and
 * finally shows the opponent and shrinks away. The parent drives it through `stage`; the component
 * reports nothing back. While flipping, an interval raises `beat`, from which both the angle of
 * the card and the face on each side are worked out. Three shared values carry the motion: `turn`
 * for the card, `label` for the heading and `presence` for the exit.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  cancelAnimation,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withSpring,
  withTiming,
} from 'react-native-reanimated';

import { rel } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { range, rnd } from '@/core/values/numbers';
import { AvatarImage } from '@/ui/people/AvatarImage';
import { useInterval } from '@/ui/useInterval';
import { shared } from '../kit/measures';
import { Words } from '../kit/Words';
import { opponentPlaceholders } from './opponentPlaceholders';

export type SearchStage = 'flipping' | 'spinning' | 'found' | 'leaving';

const FACES = 10;
const LAST_PLACEHOLDER = 44;
const FLIP = 500;

const spring = (stiffness: number, damping: number) => ({ mass: 1, stiffness, damping });

const drawFaces = () =>
  range(1, FACES).map(() => ({
    source: opponentPlaceholders[rnd(0, LAST_PLACEHOLDER)].pic,
    jury: rnd(1, 7),
  }));

interface Props {
  stage: SearchStage;
  /** The address of the opponent's picture. */
  picture?: string;
}

/**
 * While the app looks for an opponent, this card shows a new stranger at each flip. Then it spins,
 * and shows the opponent.
 */
export function Search({ stage, picture }: Props) {
  const t = useTexts('quiz.stranger');
  // Drawn once per mount. Every beat renders the card again, so drawing here anew would change the
  // visible face in mid-flip.
  const [faces] = useState(drawFaces);
  /** Counts half seconds. At each even number a flip begins, which ends at the next number. */
  const [beat, setBeat] = useState(0);
  useInterval(() => setBeat(beat + 1), stage === 'flipping' ? FLIP : null);
  // Beat 2 gives begun 2 and ended 1, so the second flip is running. Beat 3 gives 2 and 2: it has
  // ended and the card rests for half a second.
  const [begun, ended] = [Math.floor(beat / 2) + 1, Math.ceil(beat / 2)];

  const turn = useSharedValue(0);
  const label = useSharedValue(1);
  const presence = useSharedValue(1);
  useEffect(() => {
    // The target grows by 180 with each flip, so the card keeps turning in one direction instead
    // of going back.
    turn.set(withTiming(180 * begun, { duration: FLIP }));
  }, [turn, begun]);
  // Must stay below the effect above: if both run after the same render, the later write to `turn`
  // wins.
  useEffect(() => {
    // Hardly any damping, so the card swings until the stage "leaving" stops it.
    if (stage === 'spinning') turn.set(withSpring(360, spring(100, 0.000001)));
    if (stage !== 'leaving') return;
    label.set(withTiming(0, { duration: 500 }));
    turn.set(withSpring(0, spring(100, 10)));
    // This spring overshoots below 0, hence the lower bound on the scale, without which the card
    // would reappear mirrored.
    presence.set(withDelay(1000, withSpring(0, spring(200, 10))));
  }, [stage, turn, label, presence]);
  // The spinning spring barely loses energy, so it has to be cancelled on unmount.
  useEffect(() => () => [turn, label, presence].forEach(cancelAnimation), [turn, label, presence]);

  const fading = useAnimatedStyle(() => ({ opacity: label.get() }));
  const leaving = useAnimatedStyle(() => ({
    opacity: presence.get(),
    transform: [{ translateY: -50 * (1 - presence.get()) }, { scale: Math.max(0, presence.get()) }],
  }));
  const front = useAnimatedStyle(() => ({ transform: [{ rotateY: `${turn.get()}deg` }] }));
  // Half a turn ahead of the front. With hidden backfaces, one side shows at a time.
  const back = useAnimatedStyle(() => ({ transform: [{ rotateY: `${turn.get() + 180}deg` }] }));

  const isFound = stage === 'found' || stage === 'leaving';
  // The side that can't be seen gets the next face.
  const faceOf = (side: number) =>
    isFound ? { source: picture, jury: 0 } : faces[(ended + ((ended + side) % 2)) % FACES];
  return (
    <View style={[shared.centred, styles.page]}>
      <Animated.View style={fading}>
        <Words role="heading" size={40} face="Black">
          {t('searching_opponent', 'Söker efter en motståndare')}
        </Words>
      </Animated.View>
      <Animated.View testID="search-card" style={[styles.size, leaving]}>
        {[front, back].map((turned, side) => (
          <Animated.View key={side} style={[styles.side, turned]}>
            <AvatarImage {...faceOf(side)} style={styles.size} />
          </Animated.View>
        ))}
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { gap: rel(50), paddingHorizontal: rel(30) },
  size: { width: rel(100), height: rel(100) },
  side: { position: 'absolute', backfaceVisibility: 'hidden' },
});

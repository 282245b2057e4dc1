/*
 * Draws up to four cards as a tilted, shaded pile that fades in behind the front card. A change of
 * the first card starts three things together: the pile turns transparent and fades in again, the
 * card now in front straightens, and a timer then takes it out of the pile.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withSequence,
  withTiming,
} from 'react-native-reanimated';

import { height, isPhone, width } from '@/core/deviceMetrics';
import { rnd } from '@/core/values/numbers';
import { Layout } from '../parts/Layout';
import type { NewCard } from './whatToShow';

/**
 * On a phone 390 wide this is 300. On other devices two such cards would fit side by side.
 */
const CARD = (width - 90) / (isPhone ? 1 : 2);
const SHOWN = 4;
const STRAIGHTENS_AFTER = 2000;
const STRAIGHTENS_IN = 120;

function WaitingCard({ card, isTop }: { card: NewCard; isTop: boolean }) {
  // Kept in state, so that the angle stays the same when the pile is drawn again.
  const [tilt] = useState(() => rnd(-10, 10));
  const turn = useSharedValue(0);
  useEffect(() => {
    const tilted = withTiming(tilt, { duration: 500 });
    // The delay counts from the end of the tilting: 500 + 1500 + 120 = 2120 ms, just when the
    // timer below removes the card.
    const straight = withDelay(
      STRAIGHTENS_AFTER - 500,
      withTiming(0, { duration: STRAIGHTENS_IN }),
    );
    turn.set(isTop ? withSequence(tilted, straight) : tilted);
  }, [isTop, tilt, turn]);
  const turned = useAnimatedStyle(() => ({ transform: [{ rotate: `${turn.get()}deg` }] }));
  return (
    <Animated.View testID="waiting-card" style={[styles.card, turned]}>
      <Layout card={card} width={CARD} sn={0} limited />
      {!isTop && <View style={styles.shade} />}
    </Animated.View>
  );
}

/**
 * The pile of new cards behind the front one. The card that has just come to the front is still
 * drawn here too, where it straightens and disappears.
 */
export function GetCardSliderStack({ cards }: { cards: NewCard[] }) {
  // There must be at least one card. `GetCardOverlayView` draws the pile only for two or more.
  const inFront = cards[0].cardId;
  const [gone, setGone] = useState<string>();
  const opacity = useSharedValue(0);
  useEffect(() => {
    opacity.set(0);
    opacity.set(withDelay(1000, withTiming(1, { duration: 1000 })));
    // If the front card changes sooner, the cleanup drops this timer, and the new front card gets
    // its full time.
    const timer = setTimeout(() => setGone(inFront), STRAIGHTENS_AFTER + STRAIGHTENS_IN);
    return () => clearTimeout(timer);
  }, [inFront, opacity]);
  const fading = useAnimatedStyle(() => ({ opacity: opacity.get() }));

  // Filtering comes before cutting, so a fifth card moves in when the first goes: A to D become B
  // to E.
  const shown = cards.filter(({ cardId }) => cardId !== gone).slice(0, SHOWN);
  // Later views lie on top, so the pile is drawn from its lowest card up. `filter` and `slice`
  // have made a new array, so `reverse` leaves the prop as it is.
  return (
    <Animated.View aria-hidden style={[styles.stack, fading]}>
      {shown.reverse().map((card) => (
        <WaitingCard key={card.cardId} card={card} isTop={card.cardId === inFront} />
      ))}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  stack: { ...StyleSheet.absoluteFill, alignItems: 'center', pointerEvents: 'none' },
  card: { position: 'absolute', top: height * (isPhone ? 0.25 : 0.27) },
  shade: { ...StyleSheet.absoluteFill, borderRadius: 7, backgroundColor: 'rgba(0, 0, 0, 0.5)' },
});

import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { height, ios, isPhone, width } from '@/core/deviceMetrics';
import { outOfReach } from '@/device/screen/outOfReach';
import { useArrival } from '@/device/touch/arrivals';
import { StillTouchable } from '@/ui/controls/StillTouchable';
import { heightOf, pro } from '../parts/cardSizes';
import { Layout } from '../parts/Layout';
import { spring } from '../parts/motion';
import type { Copy } from './deck';

const MARGIN = ios ? 110 : 130;
export const CARD = isPhone ? (width - MARGIN) * pro : (width / 2 - MARGIN) * (ios ? 1 : 1.6);

/** A card that is dragged further than this flies away. */
const SIDEWAYS = (width - 130) / 4;
const UP_OR_DOWN = heightOf(width - 130) / 8;
/** How far a card flies, so that it leaves the screen in any direction. */
const AWAY = height;
const TILT = 20 / width;
const FLIGHT = { duration: 280 };

const RISE = spring(7, 200);
const BACK = spring(7);

interface Props {
  copy: Copy;
  /** How many cards lie above this one. A card that flies away has 0 too. */
  depth: number;
  /** While this card flies away, the next one is on top already. */
  isFlying: boolean;
  showCard: (copy: Copy) => void;
  onThrown: () => void;
  onGone: () => void;
}

/** While a finger drags the card, React redraws nothing. */
export function StackItem({ copy, depth, isFlying, showCard, onThrown, onGone }: Props) {
  const isTop = depth === 0 && !isFlying;
  const x = useSharedValue(0);
  const y = useSharedValue(0);
  const sunk = useSharedValue(depth);
  // Where the finger came down. The gesture itself measures only from where it was recognised.
  const grip = useSharedValue({ x: 0, y: 0 });
  const isDragged = useSharedValue(false);
  const isLeaving = useSharedValue(false);

  useEffect(() => sunk.set(withSpring(depth, RISE)), [depth, sunk]);

  const drag = Gesture.Pan()
    .enabled(isTop)
    .maxPointers(1)
    .onBegin(({ absoluteX, absoluteY }) => {
      grip.set({ x: absoluteX, y: absoluteY });
      isDragged.set(isLeaving.get());
    })
    .onStart(() => isDragged.set(true))
    .onUpdate(({ absoluteX, absoluteY }) => {
      if (isLeaving.get()) return;
      x.set(absoluteX - grip.get().x);
      y.set(absoluteY - grip.get().y);
    })
    .onEnd(({ absoluteX, absoluteY }, isLifted) => {
      if (isLeaving.get()) return;
      const [dx, dy] = [absoluteX - grip.get().x, absoluteY - grip.get().y];
      if (isLifted && (Math.abs(dx) > SIDEWAYS || Math.abs(dy) > UP_OR_DOWN)) {
        const times = AWAY / Math.hypot(dx, dy);
        isLeaving.set(true);
        // Call `onThrown` before the flight begins: on a phone that asks for less motion, the
        // flight ends at once, and `onGone` must come second.
        scheduleOnRN(onThrown);
        const end = () => {
          'worklet';
          scheduleOnRN(onGone);
        };
        // Only the longer movement calls `end`: if the card flies straight sideways, the one in `y`
        // ends at once.
        const isSideways = Math.abs(dx) > Math.abs(dy);
        x.set(withTiming(dx * times, FLIGHT, isSideways ? end : undefined));
        y.set(withTiming(dy * times, FLIGHT, isSideways ? undefined : end));
      } else {
        x.set(withSpring(0, BACK));
        y.set(withSpring(0, BACK));
      }
    });

  const place = useAnimatedStyle(() => ({
    transform: [
      { translateX: x.get() },
      { translateY: y.get() + sunk.get() * CARD * 0.055 },
      { rotate: `${x.get() * TILT}deg` },
      { scale: 1 - sunk.get() * 0.04 },
    ],
  }));

  // A browser ends a drag with a click, because the card has stayed under the pointer. That click
  // mustn't open the card.
  const press = () => {
    if (!isDragged.get()) showCard(copy);
    isDragged.set(isLeaving.get());
  };

  return (
    <GestureDetector gesture={drag}>
      <Animated.View
        ref={useArrival<View>()}
        style={[styles.item, place]}
        {...(!isTop && outOfReach)}
      >
        <StillTouchable onPress={press}>
          <View
            role="button"
            testID={isTop ? 'top-card' : undefined}
            style={!copy.sn && styles.pile}
          >
            <Layout card={copy.card} width={CARD} sn={copy.sn} inStack />
          </View>
        </StillTouchable>
      </Animated.View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({
  item: { position: 'absolute' },
  pile: {
    borderRadius: 6,
    backgroundColor: 'rgba(255, 255, 255, 0.1)',
    boxShadow: ios ? '0 2px 4px rgba(0, 0, 0, 0.8)' : '0 1px 4px rgba(0, 0, 0, 0.35)',
  },
});

import { useEffect, useMemo, useState } from 'react';
import {
  Easing,
  useSharedValue,
  withSequence,
  withTiming,
  type SharedValue,
} from 'react-native-reanimated';

import { haptics } from '@/device/touch/haptics';
import { createHeartRing, FULL, pulseAt } from './heartRing';

const AT_REST = 0.8;
const STEP = { duration: 50 };

const moves = {
  up: () => withTiming(1, STEP),
  back: () => withTiming(AT_REST, STEP),
  bounce: () => withSequence(withTiming(1, STEP), withTiming(AT_REST, STEP)),
};

export interface HeartRing {
  /** How far the ring is filled, from 0 to 1. */
  fill: SharedValue<number>;
  pulse: SharedValue<number>;
  scale: SharedValue<number>;
  /**
   * Whether the ring can be filled: false from the moment when it is full until it is empty again.
   */
  isOpen: boolean;
  /** Call `touch` when a finger is put on the heart, and `lift` when it leaves the heart. */
  touch(): void;
  lift(): void;
  tap(): void;
}

/**
 * Filling the ring only changes shared values, so that a tap shows at once, even if the screen is
 * busy. `onFull` returns a function that counts the vote (see `close` in `RingHolder`).
 */
export function useHeartRing(onFull: () => () => void): HeartRing {
  const fill = useSharedValue(0);
  const pulse = useSharedValue(pulseAt(0));
  const scale = useSharedValue(AT_REST);
  const [isOpen, setOpen] = useState(true);

  const ring = useMemo(
    () =>
      createHeartRing({
        show(ticks) {
          fill.set(withTiming(ticks / FULL, { duration: 250, easing: Easing.linear }));
          if (ticks < FULL) pulse.set(pulseAt(ticks));
        },
        move: (how) => scale.set(moves[how]()),
        knock: haptics.tap,
        close() {
          setOpen(false);
          return onFull();
        },
        open: () => setOpen(true),
      }),
    [fill, pulse, scale, onFull],
  );
  useEffect(() => ring.remove, [ring]);

  return useMemo(
    () => ({ fill, pulse, scale, isOpen, ...ring }),
    [fill, pulse, scale, isOpen, ring],
  );
}

import { useMemo } from 'react';
import { useSharedValue } from 'react-native-reanimated';

/** A finger that has rested this many milliseconds has no speed left. */
const REST = 60;

/** A finger that leaves rolls a little, often backwards. Smaller steps than this say nothing. */
const ROLL = 2;

function now(): number {
  'worklet';
  return Date.now();
}

/**
 * The speed that a finger gives to what it lets go. A gesture's own velocity is a guess from the
 * last moves: of a finger that slows down, it often says that it went back, and of one that rests,
 * that it still moves.
 */
export function useThrow() {
  const lastStep = useSharedValue(0);
  const movedAt = useSharedValue(0);
  return useMemo(
    () => ({
      /** To be told each step of the drag. */
      follow(step: number) {
        'worklet';
        if (Math.abs(step) < ROLL) return;
        lastStep.set(step);
        movedAt.set(now());
      },
      /** What is true of the gesture's velocity when the finger leaves. */
      speed(velocity: number) {
        'worklet';
        const isGoingOn = velocity * lastStep.get() > 0 && now() - movedAt.get() < REST;
        return isGoingOn ? velocity : 0;
      },
    }),
    [lastStep, movedAt],
  );
}

import { useMemo } from 'react';
import { useSharedValue } from 'react-native-reanimated';

/** A finger that has rested this many milliseconds has no speed left. */
const REST = 60;

/**
 * A finger rolls a little when it is lifted, often backwards. Steps that are smaller than this
 * don't count.
 */
const ROLL = 2;

function now(): number {
  'worklet';
  return Date.now();
}

/**
 * The speed at which something moves on when a finger lets go of it. A gesture's own velocity is a
 * guess from the last moves. It often points backwards when the finger slows down, and isn't 0 when
 * the finger has stopped.
 */
export function useFling() {
  const lastStep = useSharedValue(0);
  const movedAt = useSharedValue(0);
  return useMemo(
    () => ({
      /** Call it with each step of the drag. */
      follow(step: number) {
        'worklet';
        if (Math.abs(step) < ROLL) return;
        lastStep.set(step);
        movedAt.set(now());
      },
      /** The speed when the finger leaves: the gesture's `velocity`, or 0 if that must be wrong. */
      speed(velocity: number) {
        'worklet';
        const isGoingOn = velocity * lastStep.get() > 0 && now() - movedAt.get() < REST;
        return isGoingOn ? velocity : 0;
      },
    }),
    [lastStep, movedAt],
  );
}

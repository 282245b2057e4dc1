import { useCallback, useEffect, useRef } from 'react';
import {
  cancelAnimation,
  Easing,
  useSharedValue,
  withSequence,
  withTiming,
} from 'react-native-reanimated';

/** How long the animation takes, in milliseconds, and whether it then runs backwards. */
export interface Play {
  there: number;
  andBack: boolean;
}

/** Runs `progress` from 0 to 1, and again after each pause of `rest` seconds. */
export function usePlay({ there, andBack }: Play, rest: number) {
  const progress = useSharedValue(0);
  const timer = useRef<ReturnType<typeof setInterval>>(undefined);

  const restartAnim = useCallback(() => {
    const to = (value: number) => withTiming(value, { duration: there, easing: Easing.linear });
    function play() {
      progress.set(0);
      progress.set(andBack ? withSequence(to(1), to(0)) : to(1));
    }
    clearInterval(timer.current);
    play();
    timer.current = setInterval(play, rest * 1000 + there * (andBack ? 2 : 1));
  }, [progress, there, andBack, rest]);

  useEffect(() => {
    restartAnim();
    return () => {
      clearInterval(timer.current);
      cancelAnimation(progress);
    };
  }, [progress, restartAnim]);

  return { progress, restartAnim };
}

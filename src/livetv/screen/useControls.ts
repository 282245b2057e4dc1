import { useEffect, useRef } from 'react';
import { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

import { keyboard } from '@/device/keyboard/keyboard';
import { FADED_OUT } from '@/device/screen/outOfReach';

const STAY = 5000;
const FADE = 1000;
/** A touch that begins this soon after the controls have appeared isn't meant for them. */
const NOTICE = 500;

/** Shows the controls at a touch and fades them out again, without redrawing. */
export function useControls() {
  const opacity = useSharedValue(FADED_OUT);
  const fading = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  const shownAt = useRef<number>(undefined);
  const isBlind = useRef(false);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);

  function hide() {
    shownAt.current = undefined;
    isBlind.current = false;
    opacity.set(withTiming(FADED_OUT, { duration: FADE }));
  }

  function show() {
    shownAt.current ??= Date.now();
    opacity.set(1);
    clearTimeout(timer.current);
    timer.current = setTimeout(hide, STAY);
  }

  return {
    fading,
    show,
    /** Call it for every touch or click on the live TV. What is below the finger still gets it. */
    hearTouch() {
      isBlind.current = Date.now() - (shownAt.current ?? Infinity) < NOTICE;
      show();
      keyboard.dismiss();
      return false;
    },
    /**
     * Call it when a control is pressed. Returns true if the control was invisible, or had just
     * appeared, when the finger came down. Then the press wasn't meant for it.
     */
    wasBlind() {
      const was = isBlind.current;
      isBlind.current = false;
      return was;
    },
  };
}

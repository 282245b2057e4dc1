/*
 * Wraps React Native's `Pressable` so that handlers run by way of `presses`. Only a plain press
 * goes through `notTooSoon`; long presses and accessibility actions go through `noted`.
 */
import type { RefObject } from 'react';
import { Pressable as PlainPressable, type PressableProps, type View } from 'react-native';

import { useDescription } from '@/device/screen/useDescription';
import { useArrival } from '@/device/touch/arrivals';
import { presses } from '@/device/touch/presses';
import { withReach } from './withReach';

interface Props extends PressableProps {
  ref?: RefObject<View | null>;
}

/** An area that can be pressed, unless it has only just appeared under the finger. */
export function Pressable({ ref, onPress, onLongPress, onAccessibilityAction, ...rest }: Props) {
  // The control and `useDescription` must share this ref. The caller's `ref` may be missing.
  const control = useArrival(ref, rest['aria-expanded']);
  useDescription(control, rest);
  return (
    <PlainPressable
      ref={control}
      onPress={presses.notTooSoon(onPress)}
      onLongPress={presses.noted(onLongPress)}
      onAccessibilityAction={presses.noted(onAccessibilityAction)}
      {...rest}
    >
      {withReach(rest)}
    </PlainPressable>
  );
}

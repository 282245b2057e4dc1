import type { RefObject } from 'react';
import { Pressable as PlainPressable, type PressableProps, type View } from 'react-native';

import { useArrival } from '@/device/touch/arrivals';
import { presses } from '@/device/touch/presses';

interface Props extends PressableProps {
  ref?: RefObject<View | null>;
}

/** An area that can be pressed, unless it has only just appeared under the finger. */
export const Pressable = ({ ref, onPress, ...rest }: Props) => (
  <PlainPressable
    ref={useArrival(ref, rest['aria-expanded'])}
    onPress={presses.notTooSoon(onPress)}
    {...rest}
  />
);

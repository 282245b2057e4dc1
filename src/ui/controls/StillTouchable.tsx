import { useRef } from 'react';
import { TouchableWithoutFeedback, type TouchableWithoutFeedbackProps } from 'react-native';

import { useDescription } from '@/device/screen/useDescription';
import { presses } from '@/device/touch/presses';

/** Lets its only child be pressed, as `Pressable` does, but a press redraws nothing. */
export function StillTouchable({ onPress, ...rest }: TouchableWithoutFeedbackProps) {
  const control = useRef<TouchableWithoutFeedback>(null);
  useDescription(control, rest);
  return <TouchableWithoutFeedback ref={control} onPress={presses.notTooSoon(onPress)} {...rest} />;
}

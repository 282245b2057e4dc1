import { useRef, type RefObject } from 'react';
import { TouchableWithoutFeedback, type TouchableWithoutFeedbackProps } from 'react-native';

import { useDescription } from '@/device/screen/useDescription';
import { presses } from '@/device/touch/presses';

interface Props extends TouchableWithoutFeedbackProps {
  ref?: RefObject<TouchableWithoutFeedback | null>;
}

/** Lets its only child be pressed, as `Pressable` does, but a press redraws nothing. */
export function StillTouchable({ ref, onPress, ...rest }: Props) {
  const own = useRef<TouchableWithoutFeedback>(null);
  const control = ref ?? own;
  useDescription(control, rest);
  return <TouchableWithoutFeedback ref={control} onPress={presses.notTooSoon(onPress)} {...rest} />;
}

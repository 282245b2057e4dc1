import { TouchableWithoutFeedback, type TouchableWithoutFeedbackProps } from 'react-native';

import { presses } from '@/device/touch/presses';

/** Lets its only child be pressed, as `Pressable` does, but a press redraws nothing. */
export const StillTouchable = ({ onPress, ...rest }: TouchableWithoutFeedbackProps) => (
  <TouchableWithoutFeedback onPress={presses.notTooSoon(onPress)} {...rest} />
);

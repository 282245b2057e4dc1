import { TouchableWithoutFeedback, type TouchableWithoutFeedbackProps } from 'react-native';

import { presses } from '@/device/touch/presses';

/** Lets its only child be pressed, as `Pressable`, but redraws nothing meanwhile. */
export const StillTouchable = ({ onPress, ...rest }: TouchableWithoutFeedbackProps) => (
  <TouchableWithoutFeedback onPress={presses.notTooSoon(onPress)} {...rest} />
);

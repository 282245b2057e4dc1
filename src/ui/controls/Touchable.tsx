import {
  TouchableOpacity,
  type AccessibilityRole,
  type Role,
  type TouchableOpacityProps,
  type View,
} from 'react-native';

import { useDescription } from '@/device/screen/useDescription';
import { useArrival } from '@/device/touch/arrivals';
import { presses } from '@/device/touch/presses';

export interface TouchableProps extends Omit<TouchableOpacityProps, 'role' | 'accessibilityRole'> {
  role: Role & AccessibilityRole;
}

/**
 * As `Pressable`, but becomes paler while it is pressed. It gets its role twice, because on phones
 * a `TouchableOpacity` reads only `accessibilityRole`.
 */
export function Touchable({ role, onPress, ...rest }: TouchableProps) {
  const control = useArrival<View>();
  useDescription(control, rest);
  return (
    <TouchableOpacity
      ref={control}
      role={role}
      accessibilityRole={role}
      onPress={presses.notTooSoon(onPress)}
      {...rest}
    />
  );
}

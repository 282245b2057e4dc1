import type { ReactNode } from 'react';
import { Keyboard, View } from 'react-native';

import { isBesideField } from '@/device/touch/isBesideField';
import { presses } from '@/device/touch/presses';

interface Props {
  children: ReactNode;
  /** Called at each tap beside a field. */
  onTap?: () => void;
}

/** A tap beside a field puts the keyboard away. */
export function TapArea({ children, onTap }: Props) {
  const end = () => {
    Keyboard.dismiss();
    onTap?.();
  };
  return (
    <View onStartShouldSetResponder={isBesideField} onResponderRelease={presses.notTooSoon(end)}>
      {children}
    </View>
  );
}

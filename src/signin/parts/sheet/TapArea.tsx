import type { ReactNode } from 'react';
import { Keyboard, View, type StyleProp, type ViewStyle } from 'react-native';

import { isBesideField } from '@/device/touch/isBesideField';

interface Props {
  children: ReactNode;
  /** Called after the keyboard has closed. */
  onTap?: () => void;
  style?: StyleProp<ViewStyle>;
}

/** A tap beside a field puts the keyboard away. */
export function TapArea({ children, onTap, style }: Props) {
  const end = () => {
    Keyboard.dismiss();
    onTap?.();
  };
  return (
    <View style={style} onStartShouldSetResponder={isBesideField} onResponderRelease={end}>
      {children}
    </View>
  );
}

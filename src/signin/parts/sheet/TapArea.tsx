import type { ReactNode } from 'react';
import { Keyboard, View, type StyleProp, type ViewStyle } from 'react-native';

interface Props {
  children: ReactNode;
  /** Called after the keyboard has been put away. */
  onTap?: () => void;
  style?: StyleProp<ViewStyle>;
}

const isTaken = () => true;

/** A tap beside a field puts the keyboard away. */
export function TapArea({ children, onTap, style }: Props) {
  const end = () => {
    Keyboard.dismiss();
    onTap?.();
  };
  return (
    <View style={style} onStartShouldSetResponder={isTaken} onResponderRelease={end}>
      {children}
    </View>
  );
}

import { useReanimatedKeyboardAnimation } from 'react-native-keyboard-controller';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';

import type { KeyboardRoomProps } from './KeyboardRoom.types';

/** Stands last in a column that reaches the screen's lower edge, and keeps the rest above the keyboard. */
export function KeyboardRoom({ least = 0 }: KeyboardRoomProps) {
  // The library counts upwards as negative.
  const { height } = useReanimatedKeyboardAnimation();
  const room = useAnimatedStyle(() => ({ height: Math.max(least, -height.get()) }));
  return <Animated.View style={room} />;
}

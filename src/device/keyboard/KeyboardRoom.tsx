import { useReanimatedKeyboardAnimation } from 'react-native-keyboard-controller';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';

import type { KeyboardRoomProps } from './KeyboardRoom.types';

/**
 * Put it at the end of a column. It grows with the keyboard, and so keeps the rest of the column
 * above it.
 */
export function KeyboardRoom({ least = 0, below = 0 }: KeyboardRoomProps) {
  // The library gives the height as a negative number.
  const { height } = useReanimatedKeyboardAnimation();
  const room = useAnimatedStyle(() => ({ height: Math.max(least, -height.get() - below) }));
  return <Animated.View style={room} />;
}

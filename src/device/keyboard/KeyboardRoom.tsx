import { useReanimatedKeyboardAnimation } from 'react-native-keyboard-controller';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';

import type { KeyboardRoomProps } from './KeyboardRoom.types';

/** Put it last in a column: it keeps the rest above the keyboard. */
export function KeyboardRoom({ least = 0, below = 0 }: KeyboardRoomProps) {
  // The library gives the height as a negative number.
  const { height } = useReanimatedKeyboardAnimation();
  const room = useAnimatedStyle(() => ({ height: Math.max(least, -height.get() - below) }));
  return <Animated.View style={room} />;
}

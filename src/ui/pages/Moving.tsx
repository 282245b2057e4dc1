import type { ViewProps } from 'react-native';
import Animated, { useAnimatedStyle, type SharedValue } from 'react-native-reanimated';

import { width } from '@/core/deviceMetrics';

interface Props extends ViewProps {
  /** Its place in the row, in widths of the screen. */
  at: number;
  /** The place in the row that is in view. */
  position: SharedValue<number>;
}

/**
 * One of the pages in a row that slides. Each page moves by itself. If the row moved as a whole,
 * the pages would lie outside it, and Android lets nothing scroll there.
 */
export function Moving({ at, position, style, ...rest }: Props) {
  const place = useAnimatedStyle(() => ({
    transform: [{ translateX: (at - position.get()) * width }],
  }));
  return <Animated.View {...rest} style={[style, place]} />;
}

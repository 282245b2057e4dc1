import type { ViewProps } from 'react-native';
import Animated, { useAnimatedStyle, type SharedValue } from 'react-native-reanimated';

import { width } from '@/core/deviceMetrics';

interface Props extends ViewProps {
  /** The page's place in the row of pages, in widths of the screen. */
  at: number;
  /** The place in the row that is in view. */
  position: SharedValue<number>;
}

/**
 * One of the pages in a row that slides. Each page moves by itself, and the view around them, which
 * is only as wide as the screen, stays. If that view moved, the other pages would lie outside its
 * edges, where Android lets nothing scroll.
 */
export function Moving({ at, position, style, ...rest }: Props) {
  const place = useAnimatedStyle(() => ({
    transform: [{ translateX: (at - position.get()) * width }],
  }));
  return <Animated.View {...rest} style={[style, place]} />;
}

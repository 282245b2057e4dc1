/*
 * Draws one icon with a random look and lets it fall to a random spot within the given area.
 */
import { memo, useEffect, useState } from 'react';
import Animated, { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated';

import { rnd } from '@/core/values/numbers';
import { GroupIcon } from '../parts/GroupIcon';
import { colorOf } from '../parts/groupTheme';

/** Where the icon may stop. */
interface Area {
  minX: number;
  maxX: number;
  minY: number;
  maxY: number;
}

const ABOVE = -100;

/** A random icon, which drops in from above and stays. */
export const MovingIcon = memo(function MovingIcon({ minX, maxX, minY, maxY }: Area) {
  // Drawn once per mounted icon. Without state, a new render would pick another icon and make it
  // jump.
  const [{ from, x, y, icon, color }] = useState(() => ({
    from: rnd(minX, maxX),
    x: rnd(minX, maxX),
    y: rnd(minY, maxY),
    icon: rnd(1, 258),
    color: colorOf(rnd(1, 6)),
  }));
  // Runs from 0 to 1. The spring is loose enough to pass 1 briefly, so the icon dips below its
  // place and swings back. With `y` at 100, halfway is -100 + 200 * 0.5 = 0.
  const way = useSharedValue(0);
  useEffect(() => way.set(withSpring(1, { mass: 1, damping: 11, stiffness: 90 })), [way]);
  const place = useAnimatedStyle(() => ({
    transform: [
      { translateX: from + (x - from) * way.get() },
      { translateY: ABOVE + (y - ABOVE) * way.get() },
    ],
  }));
  return (
    <Animated.View testID="moving-icon" style={[{ position: 'absolute' }, place]}>
      <GroupIcon icon={icon} color={color} size="small" type="border" rotate />
    </Animated.View>
  );
});

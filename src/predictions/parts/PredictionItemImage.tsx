/*
 * Fills the parent with a picture, either at rest or sliding down 120 units in 200 ms.
 */
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

import { ArtistImage } from '@/ui/pictures/ArtistImage';

/** An artist's picture, which drops into its square from above. */
export function PredictionItemImage({ id, dontAnimate }: { id: number; dontAnimate?: boolean }) {
  const picture = <ArtistImage id={id} type="square" style={StyleSheet.absoluteFill} />;
  // The key mounts a new `Dropping` when another artist is picked. Without it, `y` would stay at 0
  // and the new picture wouldn't drop.
  return dontAnimate ? picture : <Dropping key={id}>{picture}</Dropping>;
}

function Dropping({ children }: { children: React.ReactNode }) {
  const y = useSharedValue(-120);
  useEffect(() => y.set(withTiming(0, { duration: 200 })), [y]);
  const drop = useAnimatedStyle(() => ({ transform: [{ translateY: y.get() }] }));
  return <Animated.View style={[StyleSheet.absoluteFill, drop]}>{children}</Animated.View>;
}

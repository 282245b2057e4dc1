/*
 * Turns the loader's picture at a steady speed, one round in a second. The animation starts when
 * the component mounts and is cancelled when it unmounts.
 */
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';

import { rel } from '@/core/deviceMetrics';
import { busily } from '@/ui/motion';
import { Image } from '@/ui/pictures/Image';

/**
 * Linear, since another easing would make the speed vary within each round.
 */
const TURN = { duration: 1000, easing: Easing.linear };

export function TurningLoader() {
  const angle = useSharedValue(0);
  useEffect(() => {
    // At 360 degrees the picture looks as it does at 0, so a new round can follow without a jump.
    angle.value = busily(withTiming(360, TURN));
    return () => cancelAnimation(angle);
  }, [angle]);
  const turned = useAnimatedStyle(() => ({ transform: [{ rotate: `${angle.value}deg` }] }));
  return (
    <Animated.View style={[styles.loader, turned]}>
      <Image source={require('@/assets/img/signin/loader.png')} style={StyleSheet.absoluteFill} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  loader: { width: rel(32), height: rel(32), marginHorizontal: 'auto' },
});

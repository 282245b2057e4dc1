/*
 * Draws a picture that throbs with the same `pulse` as the heart, and draws nothing where `isOld`
 * is true.
 */
import { memo } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { type SharedValue } from 'react-native-reanimated';

import { isOld, width } from '@/core/deviceMetrics';
import { Theme } from '@/ui/theme/Theme';
import { useThrob } from './useThrob';

/** The light that beats with the heart. */
export const Glow = memo(function Glow({ pulse }: { pulse: SharedValue<number> }) {
  const beat = useThrob(pulse);
  if (isOld) return null;
  return (
    <Animated.View style={[styles.glow, beat]}>
      <Theme.HeartGlow style={styles.picture} />
    </Animated.View>
  );
});

/**
 * Wider than the heart's disc, which is half of `width`: at a width of 400 this is 320 against
 * 200.
 */
const side = 0.8 * width;

const styles = StyleSheet.create({
  glow: { position: 'absolute', width: side, height: side, pointerEvents: 'none' },
  picture: { width: side, height: side },
});

/*
 * Lays a tinted layer over a sheet: the colour glides to that of the current group, under a black
 * gradient. One shared value fades the layer in on mount, the other follows `group`.
 */
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import Animated, {
  interpolateColor,
  useAnimatedStyle,
  useSharedValue,
  withSpring,
  withTiming,
} from 'react-native-reanimated';

import { VIEWER_GROUPS } from '@/core/contest/rules';
import { themes } from '@/ui/colorStyles';
import { VerticalGradient } from '@/ui/pictures/VerticalGradient';
import { sheetColors } from './sheetColors';

/**
 * The paper comes first, so the first entry of `VIEWER_GROUPS` has place 1 and `group` 0 shows
 * plain paper.
 */
const colors = [sheetColors.paper, ...VIEWER_GROUPS.map((group) => themes[group].heart![0])];
const places = colors.map((_, index) => index);

/** Covers the sheet with the colour of a viewer group. */
export function GroupColour({ group }: { group: number }) {
  const opacity = useSharedValue(0);
  const shown = useSharedValue(0);

  useEffect(() => {
    opacity.set(withSpring(1));
  }, [opacity]);
  useEffect(() => {
    shown.set(withTiming(group));
  }, [shown, group]);

  // The spring may swing past 1, hence the cap. From group 2 to 4, the colour passes through that
  // of 3.
  const look = useAnimatedStyle(() => ({
    opacity: Math.min(1, opacity.get()),
    backgroundColor: interpolateColor(shown.get(), places, colors),
  }));
  return (
    <Animated.View style={[styles.layer, look]}>
      <VerticalGradient color="black" from={0.6} to={0.2} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
});

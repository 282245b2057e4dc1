import type { ImageSource } from 'expo-image';
import { StyleSheet, View, type TextStyle } from 'react-native';
import Animated, { useAnimatedStyle, type SharedValue } from 'react-native-reanimated';

import { ios, rel } from '@/core/deviceMetrics';
import { baseColors } from '../colorStyles';
import { Image } from '../pictures/Image';
import { H1 } from '../text/textStyles';

export interface Slide {
  title: string;
  picture: ImageSource | number;
}

interface Props extends Slide {
  at: number;
  /**
   * `tilt` turns the cards beside the middle one, in degrees. `foot` is the height of the space for
   * the title, by default the title's own height.
   */
  size: { width: number; height: number; tilt: number; foot?: number };
  /** How far the cards beside the middle one are below it, in points. */
  drop: number;
  titleStyle?: TextStyle;
  /** The position of the row: the index of the card in the middle. */
  position: SharedValue<number>;
}

const SHIFT = rel(30);

/** One of several cards to swipe through. */
export function SlideCard({ title, picture, at, size, drop, titleStyle, position }: Props) {
  const { width, height, tilt, foot } = size;
  const place = useAnimatedStyle(() => {
    const distance = at - position.get();
    const near = Math.min(1, Math.max(-1, distance));
    return {
      transform: [
        { translateX: distance * width + near * SHIFT },
        { translateY: Math.abs(near) * drop },
        { rotate: `${near * tilt}deg` },
      ],
    };
  });
  return (
    <Animated.View style={[styles.card, { width, height, zIndex: -at }, place]}>
      <Image source={picture} accessibilityLabel="" contentFit="cover" style={styles.picture} />
      <View style={[styles.foot, { height: foot }]}>
        <H1 style={[styles.title, titleStyle]}>{title}</H1>
      </View>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  card: {
    position: 'absolute',
    overflow: 'hidden',
    // The view around the cards gets the touches. Otherwise a browser would let the picture be
    // dragged away.
    pointerEvents: 'none',
    borderRadius: ios ? rel(20) : 10,
    backgroundColor: 'white',
    boxShadow: `0 5px 5px ${baseColors.gray}cc`,
  },
  picture: { flex: 1, width: '100%' },
  foot: { justifyContent: 'center' },
  title: {
    paddingVertical: rel(18),
    paddingHorizontal: rel(20),
    fontFamily: 'Kanto-Regular',
    fontSize: rel(24),
    lineHeight: rel(30),
    color: baseColors.black,
  },
});

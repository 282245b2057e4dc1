/*
 * Fades a programme's headline and title in and out over the picture, then removes them. A shared
 * value drives the fading without a redraw, while a timer of the same total length sets `isOver`.
 * That state never goes back, so another banner needs a new mount, which `Stream` brings about
 * with the banner's kind as key.
 */
import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue } from 'react-native-reanimated';

import { rel } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { baseColors } from '@/ui/colorStyles';
import { forAWhile } from '@/ui/motion';
import { B } from '@/ui/text/textStyles';
import type { Banner } from './channel';

const [WAIT, FADE, STAY] = [2500, 1000, 10_000];
/** The sizes are designed for a frame of this width. */
const DESIGN_WIDTH = 896;
const SMALLEST = 8;

export interface BannerRoom {
  bottom: number;
  maxWidth: number;
}

interface Props extends Banner {
  /** The width of the frame, which scales the texts. */
  scale: number;
  /**
   * Goes into the banner's style as it is, so a field added to `BannerRoom` would become a style
   * too.
   */
  room: BannerRoom;
}

/** Shows the name of a programme once, for a while. */
export function TitleBanner({ kind, title, scale, room }: Props) {
  const t = useTexts('kvinto_tv.general');
  const [isOver, setOver] = useState(false);
  const opacity = useSharedValue(0);
  const fading = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  useEffect(() => {
    opacity.set(forAWhile({ after: WAIT, fadeIn: FADE, stay: STAY, fadeOut: FADE }));
    // Must match the phases of the animation above: 2500 + 1000 + 10,000 + 1000 = 14,500 ms. A
    // shorter time would cut off the fading.
    const timer = setTimeout(() => setOver(true), WAIT + FADE + STAY + FADE);
    return () => clearTimeout(timer);
  }, [opacity]);

  const sized = (size: number) => {
    // With a `scale` of 448, half the design width, the headline's 18 becomes `rel(9)`. The
    // padding follows the final size, including the lower limit.
    const fontSize = Math.max(SMALLEST, rel((scale / DESIGN_WIDTH) * size));
    return { fontSize, paddingHorizontal: fontSize * 0.6, paddingVertical: fontSize * 0.2 };
  };
  // Has to stay below the hooks, which React must meet in the same order at each render.
  if (isOver) return null;
  return (
    <Animated.View testID="tv-banner" style={[styles.banner, room, fading]}>
      <B extra white style={[styles.headline, sized(18)]}>
        {kind === 'now' ? t('now_playing', 'JUST NU') : t('soon_playing', 'KOMMER STRAX')}
      </B>
      {!!title && (
        <B extra white style={[styles.title, sized(23)]}>
          {title}
        </B>
      )}
    </Animated.View>
  );
}

const MOSTLY = 'D9';

const styles = StyleSheet.create({
  banner: { position: 'absolute', alignSelf: 'center', alignItems: 'center' },
  headline: { backgroundColor: baseColors.lightblue + MOSTLY, textTransform: 'uppercase' },
  title: { maxWidth: '100%', backgroundColor: baseColors.purple + MOSTLY, textAlign: 'center' },
});

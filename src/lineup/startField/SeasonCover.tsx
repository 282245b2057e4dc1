/*
 * Draws one season of the carousel as a card to press: the cover picture, a dark veil over it and
 * the logo on top. Size, picture and veil follow the shared `offset`, so they change during a
 * scroll without a React render. `isChosen` only tells assistive technology which season is
 * selected; the look depends on the scroll position alone.
 */
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import Animated, { interpolate, useAnimatedStyle, type SharedValue } from 'react-native-reanimated';

import { rel } from '@/core/deviceMetrics';
import { useAppSelector } from '@/core/store/useAppSelector';
import { RenderTouchable } from '@/ui/controls/RenderTouchable';
import { Image } from '@/ui/pictures/Image';
import type { SeasonInfo } from '../state/seasonRecords';

/**
 * The carousel also snaps by this width and multiplies it by an index to get a scroll position, so
 * the covers must lie edge to edge.
 */
export const COVER_WIDTH = rel(280);
/**
 * The picture is wider than its card by this share, and slides a little while the carousel scrolls.
 */
const PARALLAX = 0.4;

/**
 * Serves both as the picture of a season without a cover and as the placeholder while a cover
 * loads.
 */
const unknown = require('@/assets/img/artists/9999_rect.jpg');

interface Props {
  info?: Partial<SeasonInfo>;
  index: number;
  isChosen: boolean;
  /** How far the carousel is scrolled. */
  offset: SharedValue<number>;
  style?: StyleProp<ViewStyle>;
  onPress: () => void;
}

/** Whether the season has no cover. `readSeason` then fills in a path in `assets/img/artists/`. */
const isBuiltIn = (cover?: string) => !cover || cover.includes('assets/img/artists/');

export function SeasonCover({ info, index, isChosen, offset, style, onPress }: Props) {
  const images = useAppSelector(({ app }) => app.settings?.images ?? '');
  // The scroll positions at which the previous, this and the next cover are in the middle. For
  // index 2, they are 1, 2 and 3 cover widths.
  const around = [index - 1, index, index + 1].map((one) => one * COVER_WIDTH);
  // Halfway to a neighbour the scale is 0.96. Clamping keeps covers farther away at 0.92, where
  // they would otherwise go on shrinking.
  const card = useAnimatedStyle(() => ({
    transform: [{ scale: interpolate(offset.get(), around, [0.92, 1, 0.92], 'clamp') }],
  }));
  const picture = useAnimatedStyle(() => {
    // The farthest slide, 0.2 card widths, is just what the picture has to spare on each side, so
    // its edge never comes into the card.
    const most = (COVER_WIDTH * PARALLAX) / 2;
    return {
      transform: [{ translateX: interpolate(offset.get(), around, [-most, 0, most], 'clamp') }],
    };
  });
  const veil = useAnimatedStyle(() => ({
    opacity: interpolate(offset.get(), around, [0.3, 0, 0.3], 'clamp'),
  }));

  return (
    <Animated.View style={[styles.card, style, card]}>
      <RenderTouchable
        role="button"
        aria-label={info?.name}
        // Phones use the first of these two props, browsers the second.
        accessibilityState={{ selected: isChosen }}
        {...{ 'aria-pressed': isChosen }}
        onPress={onPress}
        style={styles.fill}
      >
        <Animated.View style={[styles.picture, picture]}>
          <Image
            source={isBuiltIn(info?.cover) ? unknown : `${images}/${info?.cover}-600.jpg`}
            placeholder={unknown}
            placeholderContentFit="cover"
            contentFit="cover"
            style={styles.fill}
          />
        </Animated.View>
        <Animated.View style={[styles.veil, veil]} />
        {info?.logo && (
          <Image source={`${images}/${info.logo}-600.png`} contentFit="cover" style={styles.logo} />
        )}
      </RenderTouchable>
    </Animated.View>
  );
}

const fill = { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0 } as const;
/**
 * Negative, so that the picture reaches past both sides of the card: 0.2 widths each, 1.4 in all.
 */
const beyond = -(COVER_WIDTH * PARALLAX) / 2;

const styles = StyleSheet.create({
  card: {
    width: COVER_WIDTH,
    aspectRatio: 5 / 7,
    borderRadius: rel(24),
    overflow: 'hidden',
    backgroundColor: '#000000',
  },
  fill: { flex: 1 },
  picture: { ...fill, left: beyond, right: beyond },
  veil: { ...fill, backgroundColor: '#000000' },
  logo: fill,
});

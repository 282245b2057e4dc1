/*
 * Draws a link to an album as a small pile of cards with a progress bar and the name below. The
 * percentage goes into `useFill`, whose `progress` then drives both the bar and the change from
 * the grey back card to a golden one. A second value, `spread`, fans out the cards behind the
 * cover once the cover is there and the filling has started. Both values are animated outside
 * React's rendering, while flags such as `isComplete` and `isGold` choose which parts are rendered
 * at all.
 */
import { memo, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  interpolate,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';

import { isPhone, rel } from '@/core/deviceMetrics';
import { range, rnd } from '@/core/values/numbers';
import { baseColors } from '@/ui/colorStyles';
import { RouterLink } from '@/ui/controls/RouterLink';
import { Image } from '@/ui/pictures/Image';
import { Picture } from '@/ui/pictures/Picture';
import { VerticalGradient } from '@/ui/pictures/VerticalGradient';
import { B, H4 } from '@/ui/text/textStyles';
import { useJuryColors } from '@/ui/theme/useJury';
import { Burst, type Flight } from '../parts/Burst';
import { useKeptPicture } from '../parts/useKeptPicture';
import { getAlbumCover } from '../state/keptPictures';
import type { Album } from '../state/records';
import { easeOut, useFill } from './useFill';

interface Props {
  album: Album;
  /** The position of the tile in its row. */
  index: number;
  /**
   * May be 0. The percentage is then 0 as well, and the bar isn't drawn.
   */
  total: number;
  collected: number;
}

/**
 * Both directions get the same shift, between 0 and -5, so each offset stays between -5 and 5.
 * With a shift of -5, draws of 2 and 4 give -3 and -1.
 */
function anyOffset() {
  const shift = rnd(0, 1) * -5;
  return { x: rnd(0, 5) + shift, y: rnd(0, 5) + shift };
}

/**
 * The values are drawn anew on each call, so no two bursts need look alike. The first ten hearts
 * start at once and the others at 60. On a phone they begin at a height between 65 and 115, and on
 * larger devices they reach twice as far.
 */
const heartFlights = (): Flight[] =>
  range(0, 14).map((heart) => ({
    start: heart < 10 ? 0 : 60,
    life: 1000,
    from: { x: (isPhone ? 30 : 60) + rnd(0, 5), y: (isPhone ? 90 : 100) + rnd(-25, 25) },
    reach: rnd(50, 110) * (isPhone ? 1 : 2),
    direction: 10 + rnd(-90, 90),
    fall: -40,
    spin: rnd(-30, 30),
  }));

const drawHeart = () => (
  <Picture source={require('@/assets/img/allmini/orange-heart_small.png')} style={styles.heart} />
);

/**
 * It fills the whole card, including the padding of 4. What is drawn inside covers the middle, so
 * the gold remains visible as a rim.
 */
const Gold = () => (
  <View style={styles.gold}>
    <VerticalGradient color="#FFA000" from={1} to={0} />
  </View>
);

/**
 * The tile of an album: the cover on a small stack of cards, and a bar that shows how full it is.
 */
export const AlbumSelectItem = memo(function AlbumSelectItem(props: Props) {
  const { album, index, total, collected } = props;
  const { main, light } = useJuryColors();
  // Rounding down keeps 100 for albums that are really full: 199 of 200 gives 99, where ordinary
  // rounding would give 100. The check for 0 avoids a division that yields no number.
  const percent = total ? Math.floor((collected * 100) / total) : 0;
  const { progress, hasStarted, isComplete, isGold, turnedGoldHere } = useFill(
    album.id,
    index,
    percent,
  );
  const cover = useKeptPicture(getAlbumCover, album.cover);
  // The offset is drawn once per mounted tile. Drawn in each render, it would make the cards
  // behind jump whenever the tile redraws.
  const [offset] = useState(anyOffset);
  const spread = useSharedValue(0);

  // Until both conditions hold, `spread` stays 0 and the cards behind lie exactly under the front
  // one.
  useEffect(() => {
    if (cover && hasStarted) spread.set(withTiming(1, { duration: 1500, easing: easeOut }));
  }, [cover, hasStarted, spread]);

  // Halfway, at 0.5, an offset of -3 moves a card by -1.5 and turns it by 5 degrees. The grey and
  // the golden card share this style, so they lie in the same place while one replaces the other.
  const fanned = useAnimatedStyle(() => ({
    transform: [
      { translateX: offset.x * spread.get() },
      { translateY: offset.y * spread.get() },
      { rotate: `${10 * spread.get()}deg` },
    ],
  }));
  // The grey card keeps its full opacity up to 99, when the golden one has already reached 0.8, so
  // no gap shows between them. Without 'clamp', values below 99 would be extrapolated to an
  // opacity far above 1.
  const leaving = useAnimatedStyle(() => ({
    opacity: interpolate(progress.get(), [99, 100], [1, 0], 'clamp'),
  }));
  // The fading begins at 95 and is half done at 97.5. The card is mounted for a complete album
  // only, so a tile that stops at 96 doesn't show it.
  const coming = useAnimatedStyle(() => ({
    opacity: interpolate(progress.get(), [95, 100], [0, 1], 'clamp'),
  }));
  // The width is relative to the groove, so `progress` can be used as a percentage directly.
  const filled = useAnimatedStyle(() => ({ width: `${progress.get()}%` }));

  // A gold tile needs no label of its own, because its content already has the texts "100%" and
  // the name. Otherwise the percentage is visible only as a bar and has to be given as a value.
  // Within the pile, the order of the elements is the order of the layers, with the hearts on top.
  return (
    <RouterLink
      to={`/rezeduzi/${album.id}/grid`}
      aria-label={isGold ? undefined : album.name}
      accessibilityValue={isGold ? undefined : { text: `${percent}%` }}
      activeOpacity={0.8}
      style={styles.tile}
    >
      <View style={styles.stack}>
        <Animated.View style={[styles.card, styles.backCard, fanned, leaving]} />
        {isComplete && (
          <Animated.View style={[styles.card, fanned, coming]}>
            <Gold />
            <View style={[styles.inside, styles.orange]} />
          </Animated.View>
        )}
        <View style={[styles.card, styles.frontCard]}>
          {isGold && <Gold />}
          <View style={styles.inside}>
            {cover && <Image source={cover} style={styles.cover} />}
          </View>
        </View>
        {isGold && turnedGoldHere && (
          <Burst testID="hearts" flights={heartFlights} draw={drawHeart} />
        )}
      </View>
      <View style={styles.progress}>
        {isGold ? (
          <>
            <Image source={require('@/assets/img/rezeduzi/gold_bar.png')} style={styles.goldBar} />
            <B white style={styles.whole}>
              100%
            </B>
          </>
        ) : (
          <View style={[styles.groove, isComplete && { backgroundColor: main }]}>
            {total > 0 && (
              <Animated.View
                testID="fill"
                style={[styles.bar, { backgroundColor: isComplete ? light : main }, filled]}
              />
            )}
          </View>
        )}
      </View>
      <H4 style={styles.name}>{album.name}</H4>
    </RouterLink>
  );
});

/**
 * The row for the progress is 14 high for both kinds of bar, so the name doesn't move when the bar
 * turns golden. The gold bar is 10 high and starts at 2, which centres it. The groove is 6 high
 * and has a padding of 1, which leaves exactly the 4 of the bar.
 */
const styles = StyleSheet.create({
  tile: { width: '33%', alignItems: 'center' },
  stack: { width: '80%', maxWidth: 200, aspectRatio: 0.708 },
  card: { ...StyleSheet.absoluteFill, padding: 4, borderRadius: 9 },
  backCard: { backgroundColor: baseColors.gray },
  frontCard: { backgroundColor: 'white', boxShadow: '0 1px 4px rgba(14, 19, 64, 0.25)' },
  gold: {
    ...StyleSheet.absoluteFill,
    borderRadius: 9,
    overflow: 'hidden',
    backgroundColor: '#FEE4B8',
  },
  inside: { flex: 1, borderRadius: 6, overflow: 'hidden', backgroundColor: baseColors.lightgray },
  orange: { backgroundColor: baseColors.lightorange },
  cover: { flex: 1 },
  heart: { width: 10, aspectRatio: 1.136 },
  progress: {
    width: '80%',
    maxWidth: 200,
    height: 14,
    marginTop: rel(14),
    justifyContent: 'center',
  },
  groove: { height: 6, padding: 1, borderRadius: 3, backgroundColor: baseColors.lightgray },
  bar: { height: 4, borderRadius: 2 },
  goldBar: { position: 'absolute', top: 2, left: 0, right: 0, height: 10, borderRadius: 5 },
  whole: {
    fontSize: 10,
    textAlign: 'center',
    textShadowColor: '#3c1e00',
    textShadowOffset: { width: 0, height: 1 },
    textShadowRadius: 2,
  },
  name: { marginTop: 4, paddingHorizontal: 4, fontSize: 11 },
});

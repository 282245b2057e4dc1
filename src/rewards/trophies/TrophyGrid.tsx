/*
 * Lays trophies out in centred rows, with three boxes to a row on a phone and four elsewhere. The
 * grid picks the won or the locked picture and text of a trophy, and the box fades both when it is
 * locked. Sizes are computed once, when the module loads.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { isPhone, rel, width } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { Image } from '@/ui/pictures/Image';
import { B } from '@/ui/text/textStyles';
import type { Trophy } from '../state/trophyTree';

const MARGIN = rel(10);
/**
 * Rounded down, so that the boxes of a full row can't exceed the space and push the last one to
 * the next row. With a width of 390 and a margin of 10, 370 / 3 gives 123, and three boxes take
 * 369.
 */
const BOX = Math.floor((width - 2 * MARGIN) / (isPhone ? 3 : 4));
const FONT = Math.max(11, rel(14));

interface BoxProps {
  isWon: boolean;
  picture?: string;
  words?: string;
  color: string;
}

/**
 * The props are strings and a boolean, so the shallow comparison of `memo` works even when the
 * grid gets a new array. An object among them would defeat it.
 */
const TrophyBox = memo(function TrophyBox({ isWon, picture, words = '', color }: BoxProps) {
  const t = useTexts('profile.trophies');
  return (
    <View
      accessible
      role="img"
      aria-label={isWon ? words : `${t('locked', 'Låst')}: ${words}`}
      style={styles.box}
    >
      <Image
        source={picture}
        contentFit="contain"
        style={[styles.picture, !isWon && styles.lockedPicture]}
      />
      <B semi numberOfLines={2} style={[styles.words, { color }, !isWon && styles.lockedWords]}>
        {words}
      </B>
    </View>
  );
});

/**
 * The place is part of the key, so two trophies with the same code on one shelf still get
 * different keys.
 */
export const TrophyGrid = ({ trophies, color }: { trophies: Trophy[]; color: string }) => (
  <View style={styles.grid}>
    {trophies.map((trophy, place) => (
      <TrophyBox
        key={`${place} ${trophy.code}`}
        isWon={!!trophy.unlocked}
        picture={trophy.unlocked ? trophy.image_unlocked : trophy.image_locked}
        words={trophy.unlocked ? trophy.description_unlocked : trophy.description_locked}
        color={color}
      />
    ))}
  </View>
);

const styles = StyleSheet.create({
  grid: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    paddingHorizontal: MARGIN,
  },
  box: { width: BOX, alignItems: 'center', paddingHorizontal: rel(6), paddingVertical: rel(10) },
  picture: { width: rel(96), height: rel(96), marginBottom: rel(6) },
  // Narrow, so that a text breaks before a competition's name, and not between the name and its
  // number.
  words: { maxWidth: 7.2 * FONT, fontSize: FONT, lineHeight: FONT + 4, textAlign: 'center' },
  lockedPicture: { opacity: 0.3 },
  lockedWords: { opacity: 0.8 },
});

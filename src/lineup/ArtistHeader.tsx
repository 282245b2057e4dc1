/*
 * Draws the band at the top of an artist's page in layers: a blurred picture fills it, a
 * half-black sheet dims that, and on top lie the round picture, the caller's children and the back
 * button. The two text components further down are styled for those children and share the band's
 * style sheet. Nothing here holds state or reads the store; it all comes in as props.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { isPhone, rel, width } from '@/core/deviceMetrics';
import { ArtistImage } from '@/ui/ArtistImage';
import { Text } from '@/ui/Text';
import { BackButton } from './BackButton';
import type { OffSeasonLineup } from './makeReadable';

interface Props {
  /**
   * Without an id, both pictures get 9999 instead.
   */
  contestantId?: number;
  background: 'live' | 'rect';
  pastSeason?: OffSeasonLineup;
  onBack: () => void;
  /** Lies on the round picture. */
  flag?: ReactNode;
  children: ReactNode;
}

/** The top of an artist's page: pictures at the left, names at the right. */
export function ArtistHeader({
  contestantId = 9999,
  background,
  pastSeason,
  onBack,
  flag,
  children,
}: Props) {
  // Later siblings are painted over earlier ones, so the order counts. The dark sheet has to come
  // after the blurred picture, which it dims, and before the round picture and the names, which
  // must stay bright.
  return (
    <View style={styles.header}>
      <ArtistImage
        id={contestantId}
        type={background}
        seasonLineup={pastSeason}
        addBlur={10}
        style={StyleSheet.absoluteFill}
      />
      <View style={[StyleSheet.absoluteFill, styles.dark]} />
      <View style={styles.picture}>
        <ArtistImage id={contestantId} type="circle" seasonLineup={pastSeason} />
        {flag}
      </View>
      <View style={styles.names}>{children}</View>
      <BackButton onPress={onBack} />
    </View>
  );
}

/** The line that stands out: an artist's name, or the country's. */
export function ArtistHeadline({
  face,
  children,
}: {
  face: 'Black' | 'Bold';
  children: ReactNode;
}) {
  return (
    <Text
      role="heading"
      numberOfLines={3}
      style={[styles.headline, { fontFamily: `Kanto-${face}` }]}
    >
      {children}
    </Text>
  );
}

export const ArtistLine = ({ children }: { children: ReactNode }) => (
  <Text numberOfLines={2} style={styles.line}>
    {children}
  </Text>
);

/**
 * The header's height follows the screen's width: at a width of 400 it is 240, and whatever is
 * taller gets cut off.
 */
const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-evenly',
    width,
    height: 0.6 * width,
    overflow: 'hidden',
    backgroundColor: '#000000',
  },
  // Two layers of 30 % each.
  dark: { backgroundColor: 'rgba(0, 0, 0, 0.51)' },
  // Out of the back button's way.
  picture: { width: '35%', marginTop: rel(20) },
  names: { width: '60%', alignItems: 'flex-start', paddingLeft: rel(16), paddingRight: rel(8) },
  headline: {
    color: 'white',
    fontSize: rel(isPhone ? 22 : 30),
    lineHeight: rel(isPhone ? 26 : 33),
  },
  line: { marginTop: rel(2), color: 'white', fontSize: isPhone ? rel(14) : rel(22) },
});

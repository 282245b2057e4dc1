import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { headRoom, rel, width } from '@/core/deviceMetrics';
import { ArtistImage } from '@/ui/pictures/ArtistImage';
import { Theme } from '@/ui/theme/Theme';
import type { OffSeasonLineup } from '../state/makeReadable';

interface Props {
  contestantId?: number;
  background: 'live' | 'rect';
  pastSeason?: OffSeasonLineup;
  /** The opacity of the black over the background. */
  darkness?: number;
  onBack: () => void;
  /** Drawn on the round picture. */
  flag?: ReactNode;
  children: ReactNode;
}

/** The top of an artist's or a host's page. */
export function ArtistHeader({
  contestantId = 9999,
  background,
  pastSeason,
  darkness = 0.51,
  onBack,
  flag,
  children,
}: Props) {
  return (
    <View style={styles.header}>
      <ArtistImage
        id={contestantId}
        type={background}
        seasonLineup={pastSeason}
        addBlur={10}
        style={StyleSheet.absoluteFill}
      />
      <View style={[StyleSheet.absoluteFill, { backgroundColor: `rgba(0, 0, 0, ${darkness})` }]} />
      <View style={styles.picture}>
        <ArtistImage id={contestantId} type="circle" seasonLineup={pastSeason} />
        {flag}
      </View>
      <View style={styles.names}>{children}</View>
      <Theme.CloseButton onClickClose={onBack} />
    </View>
  );
}

const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-evenly',
    width,
    height: 0.6 * width + headRoom,
    // The back button doesn't shrink with the screen, so on a narrow screen it needs more room.
    paddingTop: (width < 400 ? 44 : 20) + headRoom,
    overflow: 'hidden',
    backgroundColor: '#000000',
  },
  picture: { width: '35%' },
  names: { width: '60%', alignItems: 'flex-start', paddingLeft: rel(16), paddingRight: rel(8) },
});

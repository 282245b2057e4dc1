/*
 * Draws an artist's picture in a rounded card, with the children on top. Until `IsNear` is true,
 * it asks for the unknown artist, so the real picture isn't requested yet. When the context
 * changes, the card renders again with the real id.
 */
import { use, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { ArtistImage, UNKNOWN_ARTIST } from '@/ui/pictures/ArtistImage';
import { baseColors } from '@/ui/colorStyles';
import { IsNear } from '../approach';
import type { OffSeasonLineup } from '../../state/makeReadable';

const cardBackground = require('@/assets/img/gamestate/cardbg.png');

interface Props {
  contestantId?: number;
  pastSeason?: OffSeasonLineup;
  /**
   * The height follows from the 5:7 shape: a width of 110 gives 154.
   */
  width: number;
  /** Drawn on the picture. */
  children?: ReactNode;
}

/** An artist's picture in the shape of a playing card. */
export function CardPicture({ contestantId = UNKNOWN_ARTIST, pastSeason, width, children }: Props) {
  const isNear = use(IsNear);
  return (
    <View style={[styles.card, { width }]}>
      <ArtistImage
        id={isNear ? contestantId : UNKNOWN_ARTIST}
        type="card"
        seasonLineup={pastSeason}
        defaultCustom={cardBackground}
        style={styles.picture}
      />
      {children}
    </View>
  );
}

/**
 * `overflow` cuts both the picture and the children to the round corners.
 */
const styles = StyleSheet.create({
  card: {
    aspectRatio: 5 / 7,
    borderRadius: rel(12),
    overflow: 'hidden',
    backgroundColor: baseColors.lightgray,
  },
  picture: { flex: 1 },
});

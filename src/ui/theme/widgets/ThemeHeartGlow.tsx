/*
 * Draws the glow picture of a viewer group through `GroupPicture`, choosing it from a fixed table
 * by group number.
 */
import type { ImageStyle } from 'expo-image';
import type { StyleProp } from 'react-native';

import { useJuryNow, type GivenJury } from '../useJury';
import { GroupPicture } from './GroupPicture';

/**
 * Groups 0 and 1 share this picture.
 */
const grass = { glow: require('@/assets/img/heart_glow/1_glow.png') };

/** The light behind the heart, by viewer group. */
const heartGlows: Record<number, { glow: number }> = {
  0: grass,
  1: grass,
  2: { glow: require('@/assets/img/heart_glow/2_glow.png') },
  3: { glow: require('@/assets/img/heart_glow/3_glow.png') },
  4: { glow: require('@/assets/img/heart_glow/4_glow.png') },
  5: { glow: require('@/assets/img/heart_glow/5_glow.png') },
  6: { glow: require('@/assets/img/heart_glow/6_glow.png') },
  7: { glow: require('@/assets/img/heart_glow/7_glow.png') },
};

interface Props {
  jury?: GivenJury;
  style?: StyleProp<ImageStyle>;
}

export function ThemeHeartGlow({ jury, style }: Props) {
  // Without a group, 0 is looked up. A group that the table lacks, such as 9, also ends at entry
  // 0, so there is always a picture to draw.
  const { glow } = heartGlows[useJuryNow(jury) ?? 0] ?? heartGlows[0];
  return <GroupPicture source={glow} style={style} />;
}

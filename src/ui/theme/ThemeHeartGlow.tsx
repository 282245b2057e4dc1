/*
 * Draws the glow picture that belongs to a viewer group.
 */
import type { ImageStyle } from 'expo-image';
import type { StyleProp } from 'react-native';

import { useJuryOfPicture, type GivenJury } from './useJury';
import { GroupPicture } from './GroupPicture';
import { heartGlows } from './heartGlows';

interface Props {
  jury?: GivenJury;
  style?: StyleProp<ImageStyle>;
}

/** The light behind the heart. */
export function ThemeHeartGlow({ jury, style }: Props) {
  // No group, or one without an entry such as 8, gets the glow of group 0.
  const { glow } = heartGlows[useJuryOfPicture(jury) ?? 0] ?? heartGlows[0];
  return <GroupPicture source={glow} style={style} />;
}

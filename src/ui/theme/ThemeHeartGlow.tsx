import { Image, type ImageStyle } from 'expo-image';
import type { StyleProp } from 'react-native';

import { ios } from '@/core/deviceMetrics';
import { useJuryOfPicture, type GivenJury } from '../useJury';
import { heartGlows } from './heartGlows';

interface Props {
  jury?: GivenJury;
  style?: StyleProp<ImageStyle>;
}

/** The light behind the heart. */
export function ThemeHeartGlow({ jury, style }: Props) {
  const { glow } = heartGlows[useJuryOfPicture(jury) ?? 0] ?? heartGlows[0];
  return (
    <Image
      source={glow}
      placeholder={ios ? glow : undefined}
      placeholderContentFit="cover"
      contentFit="cover"
      style={style}
    />
  );
}

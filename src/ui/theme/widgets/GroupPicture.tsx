import type { ImageStyle } from 'expo-image';
import type { StyleProp } from 'react-native';

import { ios } from '@/core/deviceMetrics';
import { Image } from '../../pictures/Image';

interface Props {
  source: number;
  style?: StyleProp<ImageStyle>;
}

/** The picture of a viewer group, which fills its frame. */
export const GroupPicture = ({ source, style }: Props) => (
  <Image
    source={source}
    placeholder={ios ? source : undefined}
    placeholderContentFit="cover"
    contentFit="cover"
    style={style}
  />
);

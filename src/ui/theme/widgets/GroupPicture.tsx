import type { ImageStyle } from 'expo-image';
import type { StyleProp } from 'react-native';

import { ios } from '@/core/deviceMetrics';
import { Image } from '../../pictures/Image';

interface Props {
  source: number;
  style?: StyleProp<ImageStyle>;
}

/** A picture in the colours of a viewer group, such as a page's background. It fills its frame. */
export const GroupPicture = ({ source, style }: Props) => (
  <Image
    source={source}
    placeholder={ios ? source : undefined}
    placeholderContentFit="cover"
    contentFit="cover"
    style={style}
  />
);

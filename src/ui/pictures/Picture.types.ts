import type { ImageStyle, StyleProp } from 'react-native';

export interface PictureProps {
  source: number;
  style?: StyleProp<ImageStyle>;
}

import type { ImageStyle, StyleProp } from 'react-native';

export interface PictureProps {
  /** One of the app's own pictures, or an address. */
  source: number | string;
  /** Shown if there is no picture at the address. On phones also while the picture loads. */
  otherwise?: number;
  style?: StyleProp<ImageStyle>;
}

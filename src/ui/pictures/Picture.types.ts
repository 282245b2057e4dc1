import type { ImageStyle, StyleProp } from 'react-native';

export interface PictureProps {
  /** One of the app's own, or an address. */
  source: number | string;
  /** Shown when the address gives no picture. */
  otherwise?: number;
  style?: StyleProp<ImageStyle>;
}

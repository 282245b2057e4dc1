import type { View } from 'react-native';

export interface Capture {
  /** So large a view must be for each pixel of its picture. */
  unitsPerPixel: number;
  /** The address of a JPEG of the view, of exactly so many pixels. Rejects when it fails. */
  jpeg(view: View, size: { width: number; height: number; quality: number }): Promise<string>;
}

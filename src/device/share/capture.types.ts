import type { View } from 'react-native';

export interface Capture {
  /** The size of one pixel of the picture, in the units that styles use. */
  unitsPerPixel: number;
  /** Returns the address of a JPEG of the view, with this size in pixels. Rejects if it fails. */
  jpeg(view: View, size: { width: number; height: number; quality: number }): Promise<string>;
}

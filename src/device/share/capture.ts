import { PixelRatio } from 'react-native';

import { late } from '../late/late';
import { facts } from '../system/facts';
import type { Capture } from './capture.types';

const loadShots = late(() => import('react-native-view-shot'));

const unitsPerPixel = 1 / PixelRatio.get();

export const capture: Capture = {
  unitsPerPixel,
  async jpeg(view, { width, height, quality }) {
    // iOS takes the size in points, Android in pixels.
    const unit = facts.os === 'ios' ? unitsPerPixel : 1;
    const { captureRef } = await loadShots();
    const size = { width: width * unit, height: height * unit };
    const path = await captureRef(view, { ...size, format: 'jpg', quality, result: 'tmpfile' });
    return path.startsWith('/') ? `file://${path}` : path;
  },
};

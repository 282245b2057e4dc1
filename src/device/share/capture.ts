import { File, Paths } from 'expo-file-system';
import { PixelRatio } from 'react-native';

import { late } from '../late/late';
import { facts } from '../system/facts';
import type { Capture } from './capture.types';

const loadShots = late(() => import('react-native-view-shot'));

const unitsPerPixel = 1 / PixelRatio.get();

/**
 * Android saves the picture where there is more room, such as on an SD card. But the share sheet
 * reads only the app's own cache, so the picture is moved there.
 */
async function bringIntoCache(address: string): Promise<string> {
  if (facts.os === 'ios' || address.startsWith(Paths.cache.uri)) return address;
  const picture = new File(address);
  // The cache folder can have two paths, so the check above may not notice that the picture is in
  // it already. Moving a file onto itself would delete it, so give the picture a new name.
  await picture.move(new File(Paths.cache, picture.name.replace('.', '-shared.')));
  return picture.uri;
}

export const capture: Capture = {
  unitsPerPixel,
  async jpeg(view, { width, height, quality }) {
    // iOS takes the size in points, Android in pixels.
    const unit = facts.os === 'ios' ? unitsPerPixel : 1;
    const { captureRef } = await loadShots();
    const size = { width: width * unit, height: height * unit };
    const path = await captureRef(view, { ...size, format: 'jpg', quality, result: 'tmpfile' });
    return bringIntoCache(path.startsWith('/') ? `file://${path}` : path);
  },
};

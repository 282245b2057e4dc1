import { late } from '../late/late';
import type { Capture } from './capture.types';

const loadShots = late(() => import('modern-screenshot'), { prefetch: false });

export const capture: Capture = {
  unitsPerPixel: 1,
  async jpeg(view, size) {
    const { domToJpeg } = await loadShots();
    if (!(view instanceof HTMLElement)) throw new Error('The view is not on the page.');
    return domToJpeg(view, { ...size, scale: 1 });
  },
};

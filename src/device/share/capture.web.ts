/*
 * Draws an element of the page as a JPEG. Each of the app's fonts is fetched and turned into a CSS
 * rule that holds the whole font, and these rules go to the library along with the element.
 */
import { Asset } from 'expo-asset';

import { fonts } from '@/assets/fonts';
import { late } from '../late/late';
import type { Capture } from './capture.types';

const loadShots = late(() => import('modern-screenshot'), { prefetch: false });

async function faceRule([name, file]: [string, number]): Promise<string> {
  const face = await (await fetch(Asset.fromModule(file).uri)).blob();
  const reader = new FileReader();
  await new Promise((resolve) => {
    reader.onloadend = resolve;
    reader.readAsDataURL(face);
  });
  return `@font-face { font-family: "${name}"; src: url("${String(reader.result)}"); }`;
}

export const capture: Capture = {
  unitsPerPixel: 1,
  async jpeg(view, size) {
    if (!(view instanceof HTMLElement)) throw new Error('The view is not on the page.');
    // The picture is drawn outside the page, where the app's fonts aren't known.
    const faces = Promise.all(Object.entries(fonts).map(faceRule));
    // The library and the fonts load at the same time. If either fails, the promise rejects and
    // there is no picture.
    const [{ domToJpeg }, rules] = await Promise.all([loadShots(), faces]);
    return domToJpeg(view, { ...size, scale: 1, font: { cssText: rules.join('\n') } });
  },
};

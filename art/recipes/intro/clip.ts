/*
 * Saves the opening clip and its poster, both drawn from the same scene: the poster is the scene
 * at second 0, so it matches the clip's first frame. The clip also gets its tune here.
 */
import { join } from 'node:path';

import { canEncode, encodeClip } from '../../tools/encodeClip';
import { ASSETS, saveAsset } from '../../tools/files';
import { render } from '../../tools/svg';
import { HEIGHT, sceneAt, WIDTH } from './scene';
import { SECONDS } from './score';
import { composeTune } from './tune';

const pictureAt = (second: number) => render(WIDTH, HEIGHT, sceneAt(second));

/** Draws the clip of the start-up. */
export async function drawIntro(): Promise<void> {
  saveAsset('intro/poster.jpg', await pictureAt(0).jpeg({ quality: 90, mozjpeg: true }).toBuffer());
  // Without an encoder the poster is still renewed, and the clip is left as it is.
  if (!canEncode()) return;
  await encodeClip({
    path: join(ASSETS, 'intro/intro.mp4'),
    width: WIDTH,
    height: HEIGHT,
    seconds: SECONDS,
    framesASecond: 30,
    loss: 23,
    sound: composeTune(),
    pictureAt,
  });
}

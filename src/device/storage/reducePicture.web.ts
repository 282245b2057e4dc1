/*
 * Scales a stored picture while decoding it, draws it on a canvas and stores the result as a JPEG
 * under the same path. The old file is replaced only in the last step, so a failure before that
 * leaves it alone.
 */
import { files } from './files';
import type { ReducePicture } from './reducePicture.types';

/**
 * Uses the browser's own functions. The phones' library would compute each pixel on the main
 * thread.
 */
export const reducePicture: ReducePicture = async (path, { width, height, quality }) => {
  const address = await files.address(path);
  if (!address) throw new Error(`There is no file "${path}".`);
  const picture = await createImageBitmap(await (await fetch(address)).blob(), {
    resizeWidth: width,
    resizeHeight: height,
    resizeQuality: 'high',
  });
  const canvas = new OffscreenCanvas(width, height);
  canvas.getContext('2d', { willReadFrequently: true })?.drawImage(picture, 0, 0);
  picture.close();
  const reduced = URL.createObjectURL(await canvas.convertToBlob({ type: 'image/jpeg', quality }));
  await files.download(reduced, path).finally(() => URL.revokeObjectURL(reduced));
};

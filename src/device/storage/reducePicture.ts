import { File, Paths } from 'expo-file-system';
import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';

import { checkPath } from './checkPath';
import type { ReducePicture } from './reducePicture.types';

export const reducePicture: ReducePicture = async (path, { width, height, quality }) => {
  const original = new File(Paths.document, checkPath(path));
  const work = ImageManipulator.manipulate(original.uri);
  try {
    const picture = await work.resize({ width, height }).renderAsync();
    const saving = picture.saveAsync({ format: SaveFormat.JPEG, compress: quality });
    const { uri } = await saving.finally(() => picture.release());
    await new File(uri).move(original, { overwrite: true });
  } finally {
    work.release();
  }
};

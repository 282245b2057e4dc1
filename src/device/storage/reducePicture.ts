import { File, Paths } from 'expo-file-system';
import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';

import { checkPath } from './checkPath';
import type { ReducePicture } from './reducePicture.types';

const JPEG_END = 0xd9;

export const reducePicture: ReducePicture = async (path, { width, height, quality }) => {
  const original = new File(Paths.document, checkPath(path));
  const work = ImageManipulator.manipulate(original.uri);
  try {
    const picture = await work.resize({ width, height }).renderAsync();
    const saving = picture.saveAsync({ format: SaveFormat.JPEG, compress: quality });
    const { uri } = await saving.finally(() => picture.release());
    const reduced = new File(uri);
    // If the phone has no room for the whole file, Android cuts it off without an error. So check
    // its end.
    if ((await reduced.bytes()).at(-1) !== JPEG_END) {
      reduced.delete();
      throw new Error(`There is no room to reduce "${path}".`);
    }
    await reduced.move(original, { overwrite: true });
  } finally {
    work.release();
  }
};

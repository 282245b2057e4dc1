/*
 * Downloads a picture into the documents folder and hands that copy to the photo library.
 * Permission comes first, so a refusal costs no download. Each failure on the way becomes false.
 */
import { requestPermissionsAsync, saveToLibraryAsync } from 'expo-media-library/legacy';

import { files } from './files';
import type { Photos } from './photos.types';

const ONLY_TO_ADD = true;

async function save(address: string, name: string): Promise<boolean> {
  const { granted } = await requestPermissionsAsync(ONLY_TO_ADD, []);
  if (!granted) return false;
  const path = `profilepicture/${name}`;
  await files.download(address, path);
  const file = await files.address(path);
  if (file) await saveToLibraryAsync(file);
  return !!file;
}

export const photos: Photos = { save: (address, name) => save(address, name).catch(() => false) };

import { playedFiles } from './fileSystem';
import { part, turn } from './phone';

/** Stands in for the native code of `expo-media-library`, as far as the app uses it. */

export const playedPhotos = part('photos', () => ({
  /** Whether the app may add pictures. Since Android 13, it always may. */
  isAllowed: true,
  /** The addresses of the files that were added. */
  added: [] as string[],
}));

export const ExpoMediaLibrary = {
  async requestPermissionsAsync() {
    await turn();
    return { granted: playedPhotos.isAllowed };
  },
  async saveToLibraryAsync(address: string) {
    await turn();
    if (!playedPhotos.isAllowed) throw new Error('Missing permission to write');
    if (!/\.\w+$/.test(address)) throw new Error('The file has no extension');
    if (!(playedFiles.entries.get(address) instanceof Uint8Array))
      throw new Error(`There is no file ${address}`);
    playedPhotos.added.push(address);
  },
};

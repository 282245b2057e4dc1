import { cacheDirectory, playedFiles } from './fileSystem';
import { isAndroid, part, turn } from './phone';

/**
 * Stands in for the native code of `expo-font`, and of `expo-asset`, which gives it each font as a
 * file.
 */

export const playedFonts = part('fonts', () => ({
  /** Whether the phone has only an empty copy of a font, because there was no room for more. */
  isEmpty: (_name: string): boolean => false,
}));

const loaded = new Set<string>();

export const ExpoAsset = {
  /** Returns where the font is. On Android, that is a copy in the cache. */
  async downloadAsync(address: string, hash: string, type: string) {
    await turn();
    if (!isAndroid()) return address;
    const copy = `${cacheDirectory}ExponentAsset-${hash}.${type}`;
    playedFiles.entries.set(copy, new Uint8Array(1));
    return copy;
  },
};

export const ExpoFontLoader = {
  getLoadedFonts: () => [...loaded],
  async loadAsync(name: string) {
    await turn();
    if (playedFonts.isEmpty(name)) throw new Error(`Font file for ${name} is empty`);
    // It takes longer to read a font than to find that its file is empty, so answer one turn later.
    await turn();
    loaded.add(name);
  },
};

import { playedCalls } from './calls';
import { cacheDirectory, playedFiles } from './fileSystem';
import { isAndroid, part, turn } from './phone';
import { view } from './view';

/**
 * Stands in for the packages that show, shrink and capture pictures, as far as the app uses them.
 */

export const playedPictures = part('pictures', () => ({
  /**
   * Whether an Android phone has a memory card with more room than its own storage. Then it writes
   * pictures there.
   */
  hasCard: false,
  /** The pictures that the phone has shown, and keeps: the content of each, by its address. */
  kept: new Map<string, string>(),
}));

const CARD = 'file:///card/';
let written = 0;

function write(folder: string, content: Uint8Array = new Uint8Array(1)): string {
  const address = `${folder}picture${++written}.jpg`;
  playedFiles.entries.set(folder.replace(/\/$/, ''), 'folder');
  playedFiles.entries.set(address, content);
  return address;
}

/** Stands in for `react-native-view-shot`. An iPhone returns a path, not an address. */
export async function captureRef(): Promise<string> {
  await turn();
  const address = write(isAndroid() && playedPictures.hasCard ? CARD : cacheDirectory);
  return isAndroid() ? address : address.replace('file://', '');
}

async function load(address: string): Promise<string> {
  if (!address.startsWith('file:')) return (await playedCalls.fetch(address)).text();
  return Buffer.from(Object(playedFiles.entries.get(address.replace(/[?#].*/, '')))).toString();
}

/**
 * What a view shows for an address. The phone keeps the first picture for good, even if another one
 * is at that address later.
 */
export async function pictureAt(source?: string | null): Promise<string> {
  const address = String(source);
  const shown = playedPictures.kept.get(address) ?? (await load(address));
  playedPictures.kept.set(address, shown);
  return shown;
}

/**
 * Stands in for `expo-image`. `prefetch` never rejects. On Android, it loads only web addresses,
 * and resolves with false for others.
 */
export const Image = Object.assign(view('ExpoImage'), {
  async prefetch(address: string) {
    await turn();
    return !isAndroid() || /^https?:/.test(address);
  },
});

/** Stands in for `expo-image-manipulator`. */
export const SaveFormat = { JPEG: 'jpeg' };
const JPEG_END = [0xff, 0xd9];
export const ImageManipulator = {
  manipulate(address: string) {
    async function renderAsync() {
      await turn();
      const found = playedFiles.entries.get(address);
      if (!(found instanceof Uint8Array)) throw new Error(`There is no picture ${address}`);
      const whole = new Uint8Array([...found, ...JPEG_END]);
      // Android doesn't tell that there was no room for all of it.
      const saved = playedFiles.isFull ? found.slice(0, 1) : whole;
      const saveAsync = async () => ({ uri: write(`${cacheDirectory}ImageManipulator/`, saved) });
      return { saveAsync, release() {} };
    }
    return { resize: () => ({ renderAsync }), release() {} };
  },
};

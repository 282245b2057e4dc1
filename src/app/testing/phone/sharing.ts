import { cacheDirectory } from './fileSystem';
import { closeWindow, openWindow, playedLife } from './life';
import { isAndroid, part, turn } from './phone';

/** Stands in for the native code of `react-native-share`. */

interface Shared {
  url?: string;
  urls?: string[];
  message?: string;
}

export const playedSharing = part('sharing', () => ({
  /** What the sheet offers to other apps while it is open. */
  sheet: undefined as Shared | undefined,
}));

let answer: (result: object) => void = () => {};

/** On Android, other apps can read only the files in the app's cache. */
const isOutOfReach = (address: string) =>
  isAndroid() && address.startsWith('file:') && !address.startsWith(cacheDirectory);

export const RNShare = {
  getConstants: () => ({}),
  isBase64File: async (address: string) => address.startsWith('data:'),
  /**
   * Answers once the sheet has closed. If several were opened, only the last one answers, as on
   * Android.
   */
  async open(shared: Shared): Promise<object> {
    await turn();
    if (isAndroid() && !playedLife.hasWindow) throw new Error('Something went wrong');
    const addresses = shared.urls ?? (shared.url ? [shared.url] : []);
    if (addresses.some(isOutOfReach)) throw new Error('Failed to find configured root');
    playedSharing.sheet = shared;
    openWindow();
    return new Promise((resolve) => (answer = resolve));
  },
};

/** The viewer shares what the sheet offers, or only closes the sheet, and is back in the app. */
export function closeSheet(success: boolean): void {
  playedSharing.sheet = undefined;
  answer({ success, message: '' });
  closeWindow();
}

import { documentDirectory, playedFiles } from './fileSystem';
import { isAndroid, part, turn } from './phone';
import { playedSecrets } from './secureStore';

/**
 * Stands in for the native code of `@react-native-async-storage/async-storage`, where older
 * releases kept the state.
 */

type Rows = Record<string, string>;

/** The most characters that Android can read from one row. */
const LARGEST_ROW = 2 * 1024 * 1024;

/** Where the first releases for iPhones kept the rows. */
const FIRST_FOLDER = `${documentDirectory}RCTAsyncLocalStorage_V1`;
const FIRST_ROWS = `${FIRST_FOLDER}/manifest.json`;

export const playedOlderStore = part('olderStore', () => ({
  /** Undefined until the app reads the store, or a test fills it. */
  rows: undefined as Rows | undefined,
  /** The store answers only after this has resolved. */
  pause: undefined as Promise<void> | undefined,
  calls: 0,
}));

/** Stores a record where an older release would have left it. */
export function leaveOlderRecord(key: string, text: string): void {
  if (isAndroid()) playedOlderStore.rows = { [key]: text };
  else {
    playedFiles.entries.set(FIRST_FOLDER, 'folder');
    playedFiles.entries.set(FIRST_ROWS, Buffer.from(JSON.stringify({ [key]: text })));
  }
}

/**
 * Returns the rows. If an iPhone has them only in the file of the first releases, AsyncStorage
 * copies them from there, and leaves the file as it is.
 */
function open(): Rows {
  const first = playedFiles.entries.get(FIRST_ROWS);
  const copy = first ? JSON.parse(Buffer.from(first).toString()) : {};
  return (playedOlderStore.rows ??= copy);
}

type Tell = (fault: object | null, found?: [string, string | null][]) => void;

const fault = (message: string) => (isAndroid() ? { message } : [{ message }]);

async function answer(tell: Tell, work: (rows: Rows) => [string, string | null][] | void) {
  playedOlderStore.calls++;
  await playedOlderStore.pause;
  await turn();
  if (!isAndroid() && playedSecrets.isLocked) return tell(fault('Failed to read storage file.'));
  const found = work(open());
  if (isAndroid() && found?.some(([, text]) => text && text.length > LARGEST_ROW))
    return tell(fault('Row too big to fit into CursorWindow'));
  tell(null, found ?? undefined);
}

export const RNCAsyncStorage = {
  multiGet: (keys: string[], tell: Tell) =>
    void answer(tell, (rows) => keys.map((key) => [key, rows[key] ?? null])),
  multiRemove: (keys: string[], tell: Tell) =>
    void answer(tell, (rows) => keys.forEach((key) => delete rows[key])),
};

import { documentDirectory, playedFiles } from './fileSystem';
import { isAndroid, part, turn } from './phone';
import { playedSecrets } from './secureStore';

/** The native half of `@react-native-async-storage/async-storage`, where older releases kept the state. */

type Rows = Record<string, string>;

/** Android can't read a larger row. */
const LARGEST_ROW = 2 * 1024 * 1024;

/** Where the first releases for iPhones kept the rows. */
const FIRST_FOLDER = `${documentDirectory}RCTAsyncLocalStorage_V1`;
const FIRST_ROWS = `${FIRST_FOLDER}/manifest.json`;

export const playedOlderStore = part('olderStore', () => ({
  /** Undefined until somebody has used the store. */
  rows: undefined as Rows | undefined,
  /** The store answers only after this. */
  pause: undefined as Promise<void> | undefined,
  /** How many calls it has got. */
  calls: 0,
}));

/** Leaves a record as an older release would have. */
export function leaveOlderRecord(key: string, text: string): void {
  if (isAndroid()) playedOlderStore.rows = { [key]: text };
  else {
    playedFiles.entries.set(FIRST_FOLDER, 'folder');
    playedFiles.entries.set(FIRST_ROWS, Buffer.from(JSON.stringify({ [key]: text })));
  }
}

/** An iPhone copies the first folder if it has no other yet, and leaves it where it is. */
function open(): Rows {
  const first = playedFiles.entries.get(FIRST_ROWS);
  const copy = first ? JSON.parse(Buffer.from(first).toString()) : {};
  return (playedOlderStore.rows ??= copy);
}

type Tell = (fault: object | null, found?: [string, string | null][]) => void;

/** Android tells one fault, an iPhone a list of them. */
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

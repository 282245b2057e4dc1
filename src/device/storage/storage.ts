import { files } from './files';
import { loadOnce } from './loadOnce';
import type { Storage, StoredValue } from './storage.types';

/**
 * If a call to the database takes longer than this, it is stuck, and `whileClosed` waits no longer.
 */
const LONGEST_CALL = 5000;

// A database, and not AsyncStorage, which can't read a value of more than 2 MB on Android.
const NAME = 'kvintora.db';
/** The files of the database, in the app's documents folder. */
const FILES = ['-wal', '-shm', ''].map((end) => `SQLite/${NAME}${end}`);

const connect = () =>
  loadOnce(async () => {
    const { openDatabaseAsync } = await import('expo-sqlite');
    const database = await openDatabaseAsync(NAME);
    try {
      // One statement at a time: if several run at once, their error lacks the code that
      // `isDamaged` needs.
      await database.getAllAsync('PRAGMA journal_mode = WAL');
      await database.runAsync('PRAGMA synchronous = NORMAL');
      await database.runAsync(
        'CREATE TABLE IF NOT EXISTS records (key TEXT PRIMARY KEY NOT NULL, value BLOB NOT NULL)',
      );
    } catch (error) {
      await database.closeAsync().catch(() => {});
      throw error;
    }
    return database;
  });

let open = connect();

async function close(): Promise<void> {
  const database = await open();
  open = connect();
  await database.closeAsync();
}

let lastCall: Promise<unknown> = Promise.resolve();

const atMost = (call: Promise<unknown>) =>
  Promise.race([call, new Promise((resolve) => setTimeout(resolve, LONGEST_CALL))]);

/** A connection has only one transaction at a time, and can be closed only when nobody uses it. */
function inTurn<T>(call: () => Promise<T>, before = lastCall): Promise<T> {
  const result = before.then(call);
  lastCall = result.catch(() => {});
  return result;
}

type Database = Awaited<ReturnType<typeof open>>;

/**
 * SQLite's error codes 11, for a damaged database, and 26, for a file that isn't a database. Other
 * failures may be temporary. Each code is here in two forms: on Android, the message has the
 * character with that number in place of the digits.
 */
const DAMAGES = [11, 26].flatMap((code) => [String(code), String.fromCharCode(code)]);

const isDamaged = (error: unknown) =>
  DAMAGES.some((code) => String(error).includes(`Error code ${code}:`));

/** How often a damaged database was replaced since the app's code started. */
let losses = 0;

/**
 * Renames the damaged files, so that a new database is made. With the damaged one, nobody could
 * stay signed in.
 */
async function setAside(): Promise<void> {
  await close().catch(() => {});
  for (const file of FILES) if (await files.exists(file)) await files.move(file, `${file}.damaged`);
  losses++;
}

/** Runs `work` with the database. If that turns out to be damaged, runs it again with a new one. */
const using = <T>(work: (database: Database) => Promise<T>) =>
  inTurn(async () => {
    const attempt = async () => work(await open());
    try {
      return await attempt();
    } catch (error) {
      if (!isDamaged(error)) throw error;
      await setAside();
      return attempt();
    }
  });

export const storage: Storage = {
  async read(prefix = '') {
    const records = await using((database) =>
      database.getAllAsync<{ key: string; value: StoredValue }>(
        'SELECT key, value FROM records WHERE substr(key, 1, length(?)) = ?',
        prefix,
        prefix,
      ),
    );
    return Object.fromEntries(records.map(({ key, value }) => [key, value]));
  },

  async write(changes) {
    await using((database) =>
      database.withTransactionAsync(async () => {
        for (const [key, value] of Object.entries(changes)) {
          if (value === null) await database.runAsync('DELETE FROM records WHERE key = ?', key);
          else await database.runAsync('REPLACE INTO records VALUES (?, ?)', key, value);
        }
      }),
    );
    return losses;
  },
};

/** Closes the storage until `work` has ended. Calls that come meanwhile wait. */
export function whileClosed(work: () => Promise<void>): Promise<void> {
  // Closing also ends a transaction that has come to a standstill, and frees its lock.
  const closing = atMost(lastCall).then(() => atMost(close()));
  return inTurn(
    work,
    closing.catch(() => {}),
  );
}

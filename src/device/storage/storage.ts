import { files } from './files';
import { loadOnce } from './loadOnce';
import type { Storage, StoredValue } from './storage.types';

/** A call that takes longer than this never ends. */
const LONGEST_CALL = 5000;

// Not the usual key-value store: on Android it can't read a record of more than 2 MB.
const NAME = 'kvintora.db';
/** Where `expo-sqlite` keeps it, in the app's documents. */
const FILES = ['-wal', '-shm', ''].map((end) => `SQLite/${NAME}${end}`);

const connect = () =>
  loadOnce(async () => {
    const { openDatabaseAsync } = await import('expo-sqlite');
    const database = await openDatabaseAsync(NAME);
    try {
      // One by one: a failure of several at once doesn't tell its code.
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
 * SQLite's codes for a damaged page, and for a file that is no database. Other failures may be
 * temporary. Android's messages have the character with that code instead of the number.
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

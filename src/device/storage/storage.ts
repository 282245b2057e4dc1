import { loadOnce } from './loadOnce';
import type { Storage, StoredValue } from './storage.types';

/** A call that hasn't ended by then never will. */
const LONGEST_CALL = 5000;

// Not the usual key-value store: on Android it can't read a record of more than 2 MB.
const connect = () =>
  loadOnce(async () => {
    const { openDatabaseAsync } = await import('expo-sqlite');
    const database = await openDatabaseAsync('kvintora.db');
    await database.execAsync(`
      PRAGMA journal_mode = WAL;
      PRAGMA synchronous = NORMAL;
      CREATE TABLE IF NOT EXISTS records (key TEXT PRIMARY KEY NOT NULL, value BLOB NOT NULL);
    `);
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

export const storage: Storage = {
  read: (prefix = '') =>
    inTurn(async () => {
      const database = await open();
      const records = await database.getAllAsync<{ key: string; value: StoredValue }>(
        'SELECT key, value FROM records WHERE substr(key, 1, length(?)) = ?',
        prefix,
        prefix,
      );
      return Object.fromEntries(records.map(({ key, value }) => [key, value]));
    }),

  write: (changes) =>
    inTurn(async () => {
      const database = await open();
      await database.withTransactionAsync(async () => {
        for (const [key, value] of Object.entries(changes)) {
          if (value === null) await database.runAsync('DELETE FROM records WHERE key = ?', key);
          else await database.runAsync('REPLACE INTO records VALUES (?, ?)', key, value);
        }
      });
    }),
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

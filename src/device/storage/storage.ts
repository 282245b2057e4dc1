import { loadOnce } from './loadOnce';
import type { Storage, StoredValue } from './storage.types';

// Not the usual key-value store: on Android it can't read a record of more than 2 MB.
const open = loadOnce(async () => {
  const { openDatabaseAsync } = await import('expo-sqlite');
  const database = await openDatabaseAsync('kvintora.db');
  await database.execAsync(`
    PRAGMA journal_mode = WAL;
    PRAGMA synchronous = NORMAL;
    CREATE TABLE IF NOT EXISTS records (key TEXT PRIMARY KEY NOT NULL, value BLOB NOT NULL);
  `);
  return database;
});

let lastWrite: Promise<void> = Promise.resolve();

export const storage: Storage = {
  async read(prefix = '') {
    const database = await open();
    const records = await database.getAllAsync<{ key: string; value: StoredValue }>(
      'SELECT key, value FROM records WHERE substr(key, 1, length(?)) = ?',
      prefix,
      prefix,
    );
    return Object.fromEntries(records.map(({ key, value }) => [key, value]));
  },

  write(changes) {
    // A connection can have only one transaction at a time.
    const write = lastWrite.then(async () => {
      const database = await open();
      await database.withTransactionAsync(async () => {
        for (const [key, value] of Object.entries(changes)) {
          if (value === null) await database.runAsync('DELETE FROM records WHERE key = ?', key);
          else await database.runAsync('REPLACE INTO records VALUES (?, ?)', key, value);
        }
      });
    });
    lastWrite = write.catch(() => {});
    return write;
  },
};

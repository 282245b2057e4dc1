/*
 * Keeps the app's records in the `state` store of the browser's database. Each call is a single
 * transaction.
 */
import { countLosses, transact } from './browserDatabase';
import type { Storage, StoredValue } from './storage.types';

export const storage: Storage = {
  async read(prefix = '') {
    const found: Record<string, StoredValue> = {};
    await transact('state', 'readonly', (store) => {
      // For the prefix "ab", the range holds "ab" and "abc", but not "ac".
      const walk = store.openCursor(IDBKeyRange.bound(prefix, `${prefix}\uffff`));
      walk.onsuccess = () => {
        const record = walk.result;
        // After the last record the result is null. No further request is made, so the transaction
        // can end.
        if (!record) return;
        found[String(record.key)] = record.value;
        record.continue();
      };
    });
    return found;
  },

  async write(changes) {
    await transact('state', 'readwrite', (store) => {
      for (const [key, value] of Object.entries(changes)) {
        if (value === null) store.delete(key);
        else store.put(value, key);
      }
    });
    return countLosses();
  },
};

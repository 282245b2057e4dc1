import { Directory, Paths } from 'expo-file-system';

import type { OlderRecord } from './olderRecord.types';
import { storage } from './storage';
import { vault } from './vault';

/** The first is how a library has named the second. */
const KEYS = ['persist:k19', 'k19'];

const LONGEST_WAIT = 5000;

/** The row that says that nothing is left. The package isn't loaded any more then. */
const GONE = 'olderRecordGone';

/** An iPhone's package has copied this folder to another place, and leaves it here. */
const copied = () => new Directory(Paths.document, 'RCTAsyncLocalStorage_V1');

const loadStore = async () => (await import('@react-native-async-storage/async-storage')).default;

async function readText(key: string): Promise<string | null> {
  try {
    return await (await loadStore()).getItem(key);
  } catch {
    // Until an iPhone is unlocked, it gives neither this nor the key. Then there may be a record.
    await vault.seal('');
    // Android can't read one of more than 2 MB, and neither could the release that has written it.
    return null;
  }
}

/** The search, and the end of the wait for it. There is only one, unless it fails. */
let search: Promise<string | null | undefined>[] | undefined;

async function find(): Promise<string | null> {
  try {
    const texts = await Promise.all(KEYS.map(readText));
    return texts.find(Boolean) ?? null;
  } catch (error) {
    search = undefined;
    throw error;
  }
}

export const olderRecord: OlderRecord = {
  read() {
    search ??= [find(), new Promise((resolve) => setTimeout(resolve, LONGEST_WAIT))];
    return Promise.race(search);
  },

  async remove() {
    if (GONE in (await storage.read(GONE))) return;
    const store = await loadStore();
    // Never `clear`: an iPhone would then copy the folder again.
    for (const key of KEYS) await store.removeItem(key);
    if (copied().exists) copied().delete();
    await storage.write({ [GONE]: 'yes' });
  },
};

import { Directory, Paths } from 'expo-file-system';

import type { OlderRecord } from './olderRecord.types';
import { storage } from './storage';
import { vault } from './vault';

/** Older releases have stored the record under one of these keys. */
const KEYS = ['persist:k19', 'k19'];

const LONGEST_WAIT = 5000;

/**
 * This key in the storage says that nothing is left of the older record. The package isn't loaded
 * any more then.
 */
const GONE = 'olderRecordGone';

/**
 * On an iPhone, the package has copied the record from this folder to another one, and leaves the
 * folder.
 */
const copied = () => new Directory(Paths.document, 'RCTAsyncLocalStorage_V1');

const loadStore = async () => (await import('@react-native-async-storage/async-storage')).default;

async function readText(key: string): Promise<string | null> {
  try {
    return await (await loadStore()).getItem(key);
  } catch {
    // Until an iPhone was unlocked once, it can read neither the record nor the vault's key. This
    // call fails then, so that the record doesn't count as missing.
    await vault.seal('');
    // Android can't read a record of more than 2 MB, and neither could the release that has written
    // it.
    return null;
  }
}

/**
 * The search for the record, and a promise that resolves when it has taken too long. All callers
 * share them. After a failure, the next caller begins a new search.
 */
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

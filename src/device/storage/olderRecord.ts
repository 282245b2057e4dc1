import { Directory, Paths } from 'expo-file-system';

import type { OlderRecord } from './olderRecord.types';
import { storage } from './storage';
import { vault } from './vault';

/**
 * Older releases have stored the app's whole state, here called the record, under one of these
 * keys.
 */
const KEYS = ['persist:k19', 'k19'];

const LONGEST_WAIT = 5000;

/**
 * This key in `storage` says that nothing is left of the record. Then `remove` doesn't load
 * AsyncStorage any more.
 */
const GONE = 'olderRecordGone';

/**
 * Where older releases stored the app's state on an iPhone. AsyncStorage copies this folder to a
 * new place, but doesn't delete the old one. So `remove` does.
 */
const copied = () => new Directory(Paths.document, 'RCTAsyncLocalStorage_V1');

const loadStore = async () => (await import('@react-native-async-storage/async-storage')).default;

async function readText(key: string): Promise<string | null> {
  try {
    return await (await loadStore()).getItem(key);
  } catch {
    // Perhaps nobody has unlocked this iPhone since it was switched on. Then the app can't read the
    // vault's key either. So this throws, and the record doesn't count as missing.
    await vault.fetchKey();
    // Android can't read a record of more than 2 MB. The release that wrote it couldn't read it
    // either, so nothing more is lost.
    return null;
  }
}

/**
 * The search for the older record, and a promise that resolves when the search has taken too long.
 * All callers share both. After a failure, the next caller begins a new search.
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
    // Don't use `clear`, which deletes AsyncStorage's whole folder. If the app ended right after
    // that, an iPhone would copy the folder of older releases (`copied`) again at the next start,
    // and the record would be back.
    for (const key of KEYS) await store.removeItem(key);
    if (copied().exists) copied().delete();
    await storage.write({ [GONE]: 'yes' });
  },
};

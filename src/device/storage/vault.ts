import { AESEncryptionKey, aesDecryptAsync, aesEncryptAsync, AESSealedData } from 'expo-crypto';
import * as SecureStore from 'expo-secure-store';

import { loadOnce } from './loadOnce';
import { storage } from './storage';
import type { Vault } from './vault.types';

const KEY_NAME = 'kvintora.state';

const LOST = 'lostKeys';

const countLost = async () => Number((await storage.read(LOST))[LOST]) || 0;

/**
 * Where the phone keeps the encryption key. If a phone can't open this entry any more, it can't
 * write it again either. So the next key gets an entry under another `keychainService`.
 */
const entryAfter = (lost: number): SecureStore.SecureStoreOptions => ({
  // A push message may start the app while the phone is locked. The app needs the key then, too.
  keychainAccessible: SecureStore.AFTER_FIRST_UNLOCK_THIS_DEVICE_ONLY,
  ...(lost && { keychainService: `kvintora.${lost}` }),
});

async function makeKey(entry: SecureStore.SecureStoreOptions): Promise<AESEncryptionKey> {
  const key = await AESEncryptionKey.generate();
  await SecureStore.setItemAsync(KEY_NAME, await key.encoded('base64'), entry);
  return key;
}

const getKey = loadOnce(async () => {
  const entry = entryAfter(await countLost());
  const stored = await SecureStore.getItemAsync(KEY_NAME, entry);
  return stored ? AESEncryptionKey.import(stored, 'base64') : makeKey(entry);
});

export const vault: Vault = {
  fetchKey: getKey,

  async seal(text) {
    const sealed = await aesEncryptAsync(new TextEncoder().encode(text), await getKey());
    return sealed.combined();
  },

  async open(bytes) {
    const sealed = AESSealedData.fromCombined(bytes);
    const text = await aesDecryptAsync(sealed, await getKey());
    // Up to Android 9, zeros follow the decrypted text, as many as the cipher's tag has bytes. Cut
    // them off.
    const length = sealed.combinedSize - sealed.ivSize - sealed.tagSize;
    return new TextDecoder().decode(text.subarray(0, length));
  },

  async replaceLostKey() {
    const isThere = await getKey().then(
      () => true,
      () => false,
    );
    if (isThere) return;
    const lost = (await countLost()) + 1;
    await makeKey(entryAfter(lost));
    await storage.write({ [LOST]: String(lost) });
  },
};

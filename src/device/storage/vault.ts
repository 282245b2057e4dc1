import { AESEncryptionKey, aesDecryptAsync, aesEncryptAsync, AESSealedData } from 'expo-crypto';
import * as SecureStore from 'expo-secure-store';

import { loadOnce } from './loadOnce';
import type { Vault } from './vault.types';

const KEY_NAME = 'kvintora.state';

const getKey = loadOnce(async () => {
  // A push message may start the app while the phone is locked.
  const options = { keychainAccessible: SecureStore.AFTER_FIRST_UNLOCK_THIS_DEVICE_ONLY };
  const stored = await SecureStore.getItemAsync(KEY_NAME, options);
  if (stored) return AESEncryptionKey.import(stored, 'base64');
  const key = await AESEncryptionKey.generate();
  await SecureStore.setItemAsync(KEY_NAME, await key.encoded('base64'), options);
  return key;
});

export const vault: Vault = {
  async seal(text) {
    const sealed = await aesEncryptAsync(new TextEncoder().encode(text), await getKey());
    return sealed.combined();
  },

  async open(sealed) {
    const bytes = await aesDecryptAsync(AESSealedData.fromCombined(sealed), await getKey());
    return new TextDecoder().decode(bytes);
  },
};

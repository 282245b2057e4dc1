/*
 * Encrypts and decrypts with AES-256-GCM through Node's own crypto. `encryptAsync` joins nonce,
 * ciphertext and tag into one array, and `decryptAsync` cuts it apart by the same two lengths, so
 * both must agree on that order. `playedCipher.isOld` changes only what decrypting returns.
 */
import { createCipheriv, createDecipheriv, randomBytes, randomUUID, webcrypto } from 'node:crypto';

import { part, turn } from './phone';

/** Stands in for the native code of `expo-crypto`. */

const IV = 12;
const TAG = 16;

export const playedCipher = part('crypto', () => ({
  /** Whether the phone has Android 9 or older, which adds zeros to whatever it decrypts. */
  isOld: false,
}));

class EncryptionKey {
  constructor(readonly raw: Uint8Array) {}
  static async generate() {
    await turn();
    return new EncryptionKey(randomBytes(32));
  }
  static async import(text: string, encoding: 'base64') {
    await turn();
    return new EncryptionKey(Buffer.from(text, encoding));
  }
  async encoded(encoding: 'base64') {
    await turn();
    return Buffer.from(this.raw).toString(encoding);
  }
}

class SealedData {
  readonly ivSize = IV;
  readonly tagSize = TAG;
  constructor(readonly raw: Uint8Array) {}
  static fromCombined = (bytes: Uint8Array) => new SealedData(bytes);
  get combinedSize() {
    return this.raw.length;
  }
  async combined() {
    await turn();
    return this.raw;
  }
}

export const ExpoCryptoAES = {
  EncryptionKey,
  SealedData,
  async encryptAsync(text: Uint8Array, key: EncryptionKey) {
    await turn();
    const iv = randomBytes(IV);
    const cipher = createCipheriv('aes-256-gcm', key.raw, iv);
    const sealed = [iv, cipher.update(text), cipher.final(), cipher.getAuthTag()];
    return new SealedData(new Uint8Array(Buffer.concat(sealed)));
  },
  async decryptAsync({ raw }: SealedData, key: EncryptionKey) {
    await turn();
    // For a text of 5 bytes, `raw` has 12 + 5 + 16 = 33: the nonce in front, the tag at the end.
    const cipher = createDecipheriv('aes-256-gcm', key.raw, raw.subarray(0, IV));
    // Must come before `final`, which throws if the key or any byte is wrong.
    cipher.setAuthTag(raw.subarray(-TAG));
    const text = [cipher.update(raw.subarray(IV, -TAG)), cipher.final()];
    // With an old phone, a text of 5 bytes comes back as 21, so the caller has to cut off the
    // zeros.
    const rest = new Uint8Array(playedCipher.isOld ? TAG : 0);
    return new Uint8Array(Buffer.concat([...text, rest]));
  },
};

export const ExpoCrypto = {
  getRandomValues: (bytes: Uint8Array) => void webcrypto.getRandomValues(bytes),
  randomUUID: () => randomUUID(),
};

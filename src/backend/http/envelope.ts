import { sha256 } from '@noble/hashes/sha2.js';
import { sha3_512 } from '@noble/hashes/sha3.js';
import nacl from 'tweetnacl';

import { DEFAULTS } from '@/core/settings/defaults';
import { randomBytes } from '@/device/system/random';
import { fromBase64, toBase64 } from './base64';

// On phones the library finds no source of random numbers by itself.
nacl.setPRNG((bytes, count) => bytes.set(randomBytes(count)));

const utf8 = (text: string) => new TextEncoder().encode(text);

/** Encrypts a value for the backend. Returns a JSON text. */
export function encrypt(value: unknown): string {
  const once = nacl.box.keyPair();
  const nonce = nacl.randomBytes(nacl.box.nonceLength);
  const message = utf8(JSON.stringify(value));
  const box = nacl.box(message, nonce, fromBase64(DEFAULTS.APK), once.secretKey);
  return JSON.stringify({ c: toBase64(box), e: toBase64(once.publicKey), n: toBase64(nonce) });
}

/** Decrypts an answer. Throws if it wasn't encrypted for this app. */
export function decrypt(envelope: string): unknown {
  const { c, e, n } = JSON.parse(envelope);
  const message = nacl.box.open(
    fromBase64(c),
    fromBase64(n),
    fromBase64(e),
    fromBase64(DEFAULTS.ASK),
  );
  if (!message) throw new Error('The answer was not sealed for this app.');
  return JSON.parse(new TextDecoder('utf-8', { fatal: true }).decode(message));
}

/**
 * @public Older names of `encrypt` and `decrypt`. They have nothing to do with the browser's
 * functions `btoa` and `atob`.
 */
export { encrypt as btoa, decrypt as atob };

const standardBase64 = (bytes: Uint8Array) =>
  toBase64(bytes).replaceAll('-', '+').replaceAll('_', '/');

/**
 * The digest of a secret, by which a service can check the secret later: padded standard Base64,
 * percent-encoded.
 */
export const genSHA256 = (text: string): string =>
  encodeURIComponent(standardBase64(sha256(utf8(text))));

export const genSHA3512 = (text: string): string => standardBase64(sha3_512(utf8(text)));

import { late } from '../late/late';
import { connect, transact } from './browserDatabase';
import { loadOnce } from './loadOnce';
import type { Vault } from './vault.types';

interface Cipher {
  nonceLength: number;
  seal(
    text: Uint8Array<ArrayBuffer>,
    nonce: Uint8Array<ArrayBuffer>,
  ): Promise<ArrayBuffer | Uint8Array>;
  open(
    sealed: Uint8Array<ArrayBuffer>,
    nonce: Uint8Array<ArrayBuffer>,
  ): Promise<ArrayBuffer | Uint8Array>;
}

/** If two tabs make a key at the same time, both take the one that was stored first. */
async function keepKey<T>(name: string, make: () => Promise<T>): Promise<T> {
  const find = () => transact<T | undefined>('keys', 'readonly', (store) => store.get(name));
  const stored = await find();
  if (stored) return stored;
  const fresh = await make();
  await transact('keys', 'readwrite', (store) => store.add(fresh, name)).catch(() => {});
  const kept = await find();
  if (!kept) throw new Error('This browser keeps no encryption key.');
  return kept;
}

async function browserCipher(): Promise<Cipher> {
  const key = await keepKey('state', () =>
    crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, ['encrypt', 'decrypt']),
  );
  return {
    nonceLength: 12,
    seal: (text, iv) => crypto.subtle.encrypt({ name: 'AES-GCM', iv }, key, text),
    open: (sealed, iv) => crypto.subtle.decrypt({ name: 'AES-GCM', iv }, key, sealed),
  };
}

const loadNacl = late(() => import('tweetnacl'), { prefetch: false });

async function plainCipher(): Promise<Cipher> {
  const { secretbox } = (await loadNacl.insist()).default;
  const kept = await keepKey('state-plain', async () =>
    crypto.getRandomValues(new Uint8Array(secretbox.keyLength)),
  );
  // A database that was opened in a frame gives the frame's own `Uint8Array`, which `secretbox`
  // refuses.
  const key = new Uint8Array(kept);
  return {
    nonceLength: secretbox.nonceLength,
    seal: async (text, nonce) => secretbox(text, nonce, key),
    async open(sealed, nonce) {
      const opened = secretbox.open(sealed, nonce, key);
      if (!opened) throw new Error('The stored bytes were changed.');
      return opened;
    },
  };
}

// Browsers protect keys only on secure pages. On plain http in the local network, scripts can read
// the key. That is good enough to try the app, never to publish it.
const makeCipher = () => (crypto.subtle ? browserCipher() : plainCipher());

let loadCipher = loadOnce(makeCipher);
let usedDatabase: IDBDatabase | undefined;

/**
 * The cipher with the key of the present database. If the page had to open the database again, that
 * may be a new one with another key, which this tab or another one has made.
 */
async function getCipher(): Promise<Cipher> {
  const database = await connect();
  if (database !== usedDatabase) {
    usedDatabase = database;
    loadCipher = loadOnce(makeCipher);
  }
  return loadCipher();
}

export const vault: Vault = {
  fetchKey: getCipher,

  async seal(text) {
    const cipher = await getCipher();
    const nonce = crypto.getRandomValues(new Uint8Array(cipher.nonceLength));
    const sealed = await cipher.seal(new TextEncoder().encode(text), nonce);
    const bytes = new Uint8Array(nonce.length + sealed.byteLength);
    bytes.set(nonce);
    bytes.set(new Uint8Array(sealed), nonce.length);
    return bytes;
  },

  async open(bytes) {
    const cipher = await getCipher();
    const sealed = bytes as Uint8Array<ArrayBuffer>;
    const nonce = sealed.subarray(0, cipher.nonceLength);
    const text = await cipher.open(sealed.subarray(cipher.nonceLength), nonce);
    return new TextDecoder().decode(text);
  },

  // A browser keeps the key beside the encrypted data, and loses both or none.
  replaceLostKey: async () => {},
};

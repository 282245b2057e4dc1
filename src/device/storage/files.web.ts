/*
 * Keeps files in the `files` store of the browser's database, with the path as the key, and
 * fetches new ones from the network. `addresses` holds the object URLs handed out for stored
 * files. So code that changes or removes a file must also call `forgetAddress`, or `address` would
 * go on giving the old content.
 */
import { late } from '../late/late';
import { transact } from './browserDatabase';
import { checkPath } from './checkPath';
import type { Files } from './files.types';
import { whileBytesArrive } from './whileBytesArrive';

const loadDigests = late(() => import('@noble/hashes/legacy.js'), { prefetch: false });

const addresses = new Map<string, string>();

function forgetAddress(path: string) {
  const address = addresses.get(path);
  if (address) URL.revokeObjectURL(address);
  addresses.delete(path);
}

/**
 * Texts are stored as they are. A blob is slower, because it is sent to another process and back.
 */
type Content = Blob | string;

const asBlob = (file: Content) => (typeof file === 'string' ? new Blob([file]) : file);

async function find(path: string): Promise<Content | undefined> {
  checkPath(path);
  return transact('files', 'readonly', (store) => store.get(path));
}

async function need(path: string): Promise<Content> {
  const file = await find(path);
  // Compares with `undefined` because an empty text is a file, too.
  if (file === undefined) throw new Error(`There is no file "${path}".`);
  return file;
}

async function put(path: string, file: Content) {
  checkPath(path);
  await transact('files', 'readwrite', (store) => store.put(file, path));
  // Comes after the transaction: if that rejects, the old file and its address both stay in use.
  forgetAddress(path);
}

const fetchFile = (url: string) =>
  whileBytesArrive((signal, onProgress) => fetchParts(url, signal, onProgress));

/**
 * Each part that arrives restarts the timer of `whileBytesArrive`, so a slow download may go on as
 * long as it isn't silent. An answer without a body gives an empty blob.
 */
async function fetchParts(url: string, signal: AbortSignal, onProgress: () => void): Promise<Blob> {
  const answer = await fetch(url, { signal });
  if (!answer.ok) throw new Error(`The download was refused with status ${answer.status}.`);
  const parts: BlobPart[] = [];
  const reader = answer.body?.getReader();
  for (let part = await reader?.read(); part?.value; part = await reader?.read()) {
    parts.push(part.value);
    onProgress();
  }
  return new Blob(parts, { type: answer.headers.get('Content-Type') ?? '' });
}

export const files: Files = {
  exists: async (path) => (await find(path)) !== undefined,
  async read(path) {
    const file = await need(path);
    return typeof file === 'string' ? file : file.text();
  },
  write: async (path, content) =>
    put(path, typeof content === 'string' ? content : new Blob([content as BlobPart])),

  async download(url, path) {
    // A bad path is refused before anything is fetched. `put` runs only when the whole body is
    // there.
    checkPath(path);
    await put(path, await fetchFile(url));
  },
  fetchBytes: async (url) => new Uint8Array(await (await fetchFile(url)).arrayBuffer()),

  async md5(path) {
    const [file, { md5 }] = await Promise.all([need(path), loadDigests()]);
    const digest = md5(new Uint8Array(await asBlob(file).arrayBuffer()));
    // Without the padding, byte 10 would become "a" instead of "0a", and the digest would be too
    // short.
    return Array.from(digest, (byte) => byte.toString(16).padStart(2, '0')).join('');
  },

  async move(from, to) {
    const file = await need(from);
    checkPath(to);
    // One transaction does both steps, so the file can't get lost between them. Deleting first
    // also keeps the file if `from` and `to` are the same.
    await transact('files', 'readwrite', (store) => {
      store.delete(from);
      store.put(file, to);
    });
    forgetAddress(from);
    forgetAddress(to);
  },

  async remove(path) {
    checkPath(path);
    await transact('files', 'readwrite', (store) => store.delete(path));
    forgetAddress(path);
  },

  async address(path) {
    const known = addresses.get(path);
    if (known) return known;
    const file = await find(path);
    if (file === undefined) return null;
    // Looks again, because another call may have made an address during `find`. Replacing that one
    // would leave it without anybody to revoke it.
    const address = addresses.get(path) ?? URL.createObjectURL(asBlob(file));
    addresses.set(path, address);
    return address;
  },
};

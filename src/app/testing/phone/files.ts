/*
 * Simulates a phone's file storage in one map from address to bytes or a folder marker. File and
 * directory objects hold only an address and look it up at each access, so two objects with one
 * address see the same content. A download fetches the whole answer and stores it through the
 * target's `write`, racing against an abort signal that a caller triggers by id. The map outlives
 * a reload of the module; the table of running downloads doesn't.
 */
import { createHash } from 'node:crypto';
import { Platform } from 'react-native';

import { lasting, turn } from './lasting';

/** The native half of `expo-file-system`. */

interface Options {
  intermediates?: boolean;
  idempotent?: boolean;
  overwrite?: boolean;
}

const FOLDER = 'folder';
type Entry = Uint8Array | typeof FOLDER;

export const documentDirectory = 'file:///documents/';
export const cacheDirectory = 'file:///cache/';

/** Everything on the phone, by its address without a slash at the end. */
const disk = lasting('disk', () => new Map<string, Entry>());
const running = new Map<string, AbortController>();

const placeOf = (uri: string) => uri.replace(/\/$/, '');
const parentOf = (place: string) => place.slice(0, place.lastIndexOf('/'));

const isAndroid = () => Platform.OS === 'android';

class NativePath {
  uri: string;
  constructor(uri: string) {
    this.uri = uri;
  }
  validatePath() {}
  protected get entry() {
    return disk.get(placeOf(this.uri));
  }
  delete() {
    if (!this.entry) throw new Error(`Unable to delete: ${this.uri} does not exist`);
    const place = placeOf(this.uri);
    for (const one of [...disk.keys()])
      if (one === place || one.startsWith(`${place}/`)) disk.delete(one);
  }
  protected checkParent() {
    if (disk.get(parentOf(placeOf(this.uri))) !== FOLDER)
      throw new Error(`The destination path does not exist: ${this.uri}`);
  }
}

export class FileSystemFile extends NativePath {
  /**
   * Returns the stored array itself, not a copy, so `bytesSync` copies it before handing it out.
   */
  private bytesOf(): Uint8Array {
    if (!this.exists) throw new Error(`There is no file ${this.uri}`);
    return Object(this.entry);
  }
  get exists() {
    return this.entry instanceof Uint8Array;
  }
  get size() {
    return this.exists ? this.bytesOf().length : null;
  }
  get md5() {
    return this.exists ? createHash('md5').update(this.bytesOf()).digest('hex') : null;
  }
  write(content: string | Uint8Array) {
    this.checkParent();
    disk.set(this.uri, new Uint8Array(Buffer.from(content)));
  }
  bytesSync = () => new Uint8Array(this.bytesOf());
  async bytes() {
    await turn();
    return this.bytesSync();
  }
  async text() {
    await turn();
    return Buffer.from(this.bytesOf()).toString();
  }
  /** The object then stands for the file at its new place. */
  async move(target: FileSystemFile, { overwrite }: Options = {}) {
    await turn();
    // An iPhone looks for the folder only when it moves, and has deleted the old file by then.
    if (isAndroid()) target.checkParent();
    if (target.exists) {
      if (!overwrite) throw new Error('Destination already exists');
      target.delete();
      await turn();
    }
    // Other code may have run during the turn after the deletion, so the folder and the target are
    // looked up again.
    target.checkParent();
    if (target.exists && !isAndroid()) throw new Error('An item with the same name already exists');
    // No `await` separates this from the deletion, so other code can't find the file at both
    // places. If the source is gone, `bytesOf` throws before the target is written.
    disk.set(target.uri, this.bytesOf());
    disk.delete(this.uri);
    this.uri = target.uri;
  }
}

export class FileSystemDirectory extends NativePath {
  get exists() {
    return this.entry === FOLDER;
  }
  create({ intermediates, idempotent }: Options = {}) {
    // Only an existing folder is tolerated: a file at this address still throws.
    if (this.exists && idempotent) return;
    if (this.entry) throw new Error(`Unable to create ${this.uri}: it already exists`);
    if (!intermediates) this.checkParent();
    for (let place = placeOf(this.uri); !disk.has(place); place = parentOf(place))
      disk.set(place, FOLDER);
  }
}

const reports = new globalThis.expo.EventEmitter<{ downloadProgress(event: object): void }>();

export const addListener = reports.addListener.bind(reports);

export async function downloadFileAsync(
  address: string,
  target: FileSystemFile,
  _options: object,
  id = '',
) {
  const abort = new AbortController();
  running.set(id, abort);
  const stopped = new Promise<never>((_resolve, reject) => {
    abort.signal.addEventListener('abort', () => reject(new Error('Download was cancelled')));
  });
  const receive = async () => {
    const answer = await fetch(address);
    if (!answer.ok) throw new Error(`Unable to download: response has status ${answer.status}`);
    if (target.exists) throw new Error('Destination already exists');
    // Android writes what has come, an iPhone only a whole file.
    if (isAndroid()) target.write('');
    const bytes = new Uint8Array(await answer.arrayBuffer());
    // Cancelling rejects the caller's promise at once, but `fetch` doesn't get the signal and goes
    // on. This check keeps late bytes off the disk; on Android, the empty file written above
    // stays.
    abort.signal.throwIfAborted();
    target.write(bytes);
    const data = { bytesWritten: bytes.length, totalBytes: bytes.length };
    if (id) reports.emit('downloadProgress', { uuid: id, data });
    return target.uri;
  };
  try {
    return await Promise.race([receive(), stopped]);
  } finally {
    running.delete(id);
  }
}

export const cancelDownloadAsync = (id: string) => running.get(id)?.abort();

/** The files of the phone, for a look from outside. */
export const playedFiles = {
  /** Their addresses. */
  all: () => [...disk].flatMap(([place, entry]) => (entry === FOLDER ? [] : place)),
  erase() {
    disk.clear();
    for (const home of [documentDirectory, cacheDirectory]) disk.set(placeOf(home), FOLDER);
  },
};
// Sets up the two home folders at the first load only; a later load finds the kept files and
// leaves them.
if (!disk.size) playedFiles.erase();
